#include "ui/social/chat/FriendListItem.h"

#include "ui/social/lists/ChatMessageItem.h"

namespace TarnGUI {

void FriendListItem::Select(bool selected) {
  IsSelected = selected;
  if (selected) HasUnreadMsg = false;
}
void FriendListItem::OnTapAvatar() { ShowPlayerBubble(mUserId, Name, 0); }

}  // namespace TarnGUI
