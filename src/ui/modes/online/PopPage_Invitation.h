#pragma once
#include "engine/ui/controls/ScrollView.h"
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Somebody who can be invited. The pause before the next invitation belongs to the row, whoever it shows.
class InviteListItem : public ItemContext {
 public:
  enum Kind { Friend, TeamMember, Kinds };
  struct Guest {
    int PlayerId = 0;
    std::string Avatar, Name, Team, TeamAvatar;
    int TeamId = 0;
  };

  Property<bool> IsItemOut;
  Property<std::string> Avatar, Name, Team, TeamAvatar;
  Property<bool> HasTeam;
  Property<bool> InvoteState;
  Property<std::string> InvoteInfo;  // the text of the button
  Property<bool> IsMember;           // he is already in the group

  void SetUp(Kind kind, const Guest& guest);
  void Wait(float seconds);
  void InveteBtn();
  void OnTapInfo();

 private:
  Guest _guest;
  Kind mIsCarnival = Friend;
  float _coolDown[Kinds] = {};  // seconds
};

/// Fills a seat of the group's room: the player invites a friend or a member of his team, or tells everybody that the
/// seat is free. Parameters: "position" and, if other seats will do as well, "alternativePosition".
class PopPage_Invitation : public AbstractPage {
 public:
  Property<std::string> Title, Btn_0, Btn_1, Btn_2;
  Property<int> BtnActiveNum;  // 0 friends, 1 team, 2 everybody
  Property<std::string> Name, Num;
  Property<std::string> InputField;
  /// 0 no friends, 1 no team, 2 a list, 3 the text for everybody
  Property<int> NoTeamOrNoFriend;
  Property<bool> IsMonster;  // the group's master
  Collection<InviteListItem> ItemList;
  Ref<ScrollView> scroll;
  Property<bool> IsCanSend;
  Property<std::string> SendInfo;

  void OnTapClickIndex(const List& param);
  void OnTapWrite();
  void SendBtn();
  void OnTapClose() override;
  void OnTapSure();
  void SendInvite(int toId);

  void OnCreate() override;
  void OnBringIn() override;

  // ---- counts the pauses, also while the page is closed
  void ControllerItem();
  void SetSendBtnState();

 private:
  void ShowList(InviteListItem::Kind kind, const std::vector<InviteListItem::Guest>& guests);

  int mPosition = 0;
  std::vector<int> alternativePosition;
  int totalTime = 0;  // seconds until the next text for everybody
};

}  // namespace TarnGUI
