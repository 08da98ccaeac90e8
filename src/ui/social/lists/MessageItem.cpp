#include "ui/social/lists/MessageItem.h"

namespace TarnGUI {

void MessageItem::SetUp(const Ref<TypedMessage>&, glm::vec2, glm::vec2) { SetVisible(true); }
void MessageItem::SetVisible(bool visible) { Owner().SetActive(visible); }

}  // namespace TarnGUI
