#pragma once
#include "ui/binding/Context.h"
#include "ui/binding/Property.h"

namespace TarnGUI {

/// A friend in the list beside the chat with him.
class FriendListItem : public UIBinding::ItemContext {
 public:
  int mUserId = 0;
  std::string convId;
  UIBinding::Property<std::string> AvatarIcon, Name;
  UIBinding::Property<bool> IsSelected, Visible, HasUnreadMsg;

  /// A selected friend has no unread messages.
  void Select(bool selected);
  void OnTapAvatar();
};

}  // namespace TarnGUI
