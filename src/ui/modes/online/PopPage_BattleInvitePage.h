#pragma once
#include "messaging/Messages.h"
#include "ui/pages/AbstractPage.h"

enum class GameMode;

/// Another player invites this one to his group: "Msg". After `ExpireTime` it counts as declined. Several invitations
/// are shown one after the other.
class PopPage_BattleInvitePage : public TarnGUI::AbstractPage {
 public:
  UIBinding::Property<std::string> SenderAlias, GameModeStr;
  float ExpireTime = 15;  // seconds

  void OnTapAgree();
  void OnTapRefuse();
  void OnTapClose() override;

  void OnBringIn() override;

 private:
  void Close() const;
  void Join(GameMode mode) const;

  Ref<BattleInviteMessage> _msg;
};
