#include "ui/social/gifts/GiveTargetContext.h"

#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageParam.h"

namespace TarnGUI {

void GiveTargetContext::OnTapAvatar() {
  BubbleManager::Inst()->Show(
      "ViewPlayerBubble", BubbleDirection::Right,
      PageParam::Hash("playerId", playerId, "userAlias", Alias.GetValue(), "teamId", teamId, "showFriendBtn", true));
}

}  // namespace TarnGUI
