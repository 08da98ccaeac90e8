#pragma once
#include "ui/social/chat/Chat_Message.h"

namespace TarnGUI {

/// The chat of the player's team, with what happens there.
class Chat_TeamPage : public Chat_Message {
 public:
  void OnCreate() override;
  void OnBringIn() override;
  void OnTapSend();
  void SearchBtn();

 protected:
  void UpdateRealyMsg(int& index) override;
  bool IsComplete() const override;
};

/// Shown in place of that page while the player is in no team.
class Chat_NoTeamPage : public AbstractPage {
 public:
  void SearchBtn();
};

}  // namespace TarnGUI
