#pragma once
#include "ui/pages/AbstractPage.h"

enum class GameMode;
class RealtimeParams;

namespace TarnGUI {

/// The player waits here in every online match, until the server has found others and the battle's room takes him in.
class PopPage_MatchingPage : public AbstractPage {
 public:
  Property<std::string> ModeName, MatchTime;
  Property<bool> MatchSuccess, CancelVisible;

  void OnCreate() override;
  void OnBringIn() override;
  void OnDismiss() override;
  void Update() override;

  void OnTapCancel();

 private:
  void LeaveMatch();
  void JoinOrCreateRoomFailed(int code, std::string message);
  Routine QuikMatchFallback(GameMode gameMode);

  Ref<RealtimeParams> _realtimeParams;
  float _matchTime = 0;
  bool _autoStart = false;  // the player's group is only for this match
  bool _isWaiting = false;
  int _retryCount = 0;
};

}  // namespace TarnGUI
