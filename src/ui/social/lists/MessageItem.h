#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/net/TypedMessage.h"
#include "engine/ui/layout/Box.h"
#include "ui/binding/Property.h"
#include "ui/pages/UIMonoContext.h"

namespace TarnGUI {

/// The side of a line in a list of messages.
enum class ChatAlignment { Center = 0, Left = 1, Right = 2 };

/// What shows one line of a chat. Lists make a few of each side and use them again and again: see `FakeChatMgr`.
class MessageItem : public UIMonoContext {
 public:
  UIBinding::Property<std::string> Message;
  /// The side that the template is made for.
  ::TarnGUI::ChatAlignment ChatAlignment{};

  virtual void SetUp(const Ref<TypedMessage>& message, glm::vec2 itemSize, glm::vec2 textSize);
  void SetVisible(bool visible);
};

}  // namespace TarnGUI
