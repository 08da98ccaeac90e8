#pragma once
#include <map>

#include "messaging/FriendSysProfile.h"
#include "messaging/PlayerBriefInfo.h"
#include "ui/social/chat/Chat_Message.h"
#include "ui/social/chat/FriendListItem.h"

namespace TarnGUI {

/// Chats with friends, one at a time. The parameter "id" is the first one; by default whoever was online last.
class Chat_FriendPage : public Chat_Message {
 public:
  /// True, despite its name, when the player has no friends.
  Property<bool> IsHaveFriend;
  Property<std::string> OnlineCount, OnlineWith;
  Property<std::string> NoLines;  // why there are none
  Collection<FriendListItem> FriendItemList;
  Ref<ScrollView> mFriendRect;
  int mUserId = 0;  // the selected friend; 0: nobody
  std::string mConvId;

  void OnCreate() override;
  void OnRefresh() override;
  void OnBringIn() override;
  void OnFinishBringIn() override;
  float& ChatLeftTime() override;

  void SelectFriend(Ref<ItemContext> row);
  /// The index of this friend's row, or of the first one.
  int CommunicatWithNow(int playerId) const;
  /// Selects the friend that was asked for, and shows him in the list.
  void AutoMove();
  void RefreshMark();
  void OnTapSend();
  void AddFriend();

  // ---- its steps
  void DisplayFriendList(const FriendSysProfile::Players& friends);
  void SetOnlineInfo();

 protected:
  void UpdateRealyMsg(int& index) override;
  bool IsComplete() const override;

 private:
  Ref<FriendListItem> _selected;
  std::map<int, float> chatLeftTimes;  // by friend
};

}  // namespace TarnGUI
