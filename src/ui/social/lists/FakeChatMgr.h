#pragma once
#include "ui/social/lists/FakeMgr.h"
#include "ui/social/lists/MessageItem.h"

namespace TarnGUI {

/// The lines of a chat: those of others on the left, the player's own on the right, what happens in a team in the
/// middle.
class FakeChatMgr : public FakeMgr {
 public:
  // Templates of the views. Lines without one keep their place, but show nothing.
  Ref<SceneObject> LeftMessageItem, RightMessageItem, CenterMessageItem;
  /// The greatest width of a player's name, and of his team's, above his lines.
  float MaxNameWidth = 400;

  void AddFakeItem(int i, ChatAlignment alignment, glm::vec2 itemSize, glm::vec2 textSize,
                   const Ref<TypedMessage>& message);

 protected:
  void Show(int index) override;
  void Hide(int index) override;

 private:
  struct Line {
    ChatAlignment Alignment{};
    glm::vec2 ItemSize{0}, TextSize{0};
    Ref<TypedMessage> Message;
    Ref<MessageItem> View;
  };
  Ref<MessageItem> GetMsgItem(ChatAlignment alignment);

  std::vector<Line> _lines;
  std::array<std::vector<Ref<MessageItem>>, 3> _free;  // by their side
};

}  // namespace TarnGUI
