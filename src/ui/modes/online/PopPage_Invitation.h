#pragma once
#include "ui/pages/AbstractPage.h"

namespace TarnGUI {

/// Somebody who can be invited. How long to wait before the next invitation belongs to the row, whoever it shows.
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
  Property<std::string> InvoteInfo;  // what the button says
  Property<bool> IsMember;           // he is in the group: nobody has to invite him

  void SetUp(Kind kind, const Guest& guest);
  void Wait(float seconds);
  void InveteBtn();
  void OnTapInfo();

 private:
  Guest _guest;
  Kind mIsCarnival = Friend;
  float _coolDown[Kinds] = {};  // seconds
};

/// Fills a seat of the group's room: invites a friend or a member of the team, or tells everybody that there is one.
/// The parameters are "position" and, if others are as good, "alternativePosition".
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

  // ---- what goes by the clock, also while the page is closed
  void ControllerItem();
  void SetSendBtnState();

 private:
  void ShowList(InviteListItem::Kind kind, const std::vector<InviteListItem::Guest>& guests);

  int mPosition = 0;
  std::vector<int> alternativePosition;
  int totalTime = 0;  // seconds until the next text for everybody
};

}  // namespace TarnGUI
