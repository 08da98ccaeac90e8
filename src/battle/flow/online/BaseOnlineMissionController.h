#pragma once
#include "battle/flow/missions/BaseMissionController.h"

namespace Realtime {

/// The base of all modes with a server, which decides everything. These controllers only tell the player of it.
class BaseOnlineMissionController : public BaseMissionController {
 public:
  void Start() override;
  /// Shows the time that is left, as long as the battle lasts.
  void Update() override;
  void EventCall(uint8_t eventCode, const Value& parameters, int senderId) override;

  // ---- hooks of the modes
  /// The server's numbers for the whole battle, by `CloudMsgKey`.
  virtual void UpdateBattlefieldInfo(const Dictionary& info);
  virtual void GameOver();

  // ---- what the server tells all modes
  void EnteringOvertime() const;
  static void RoundOver(int roundIndex);
  void NextRound(int roundIndex);
  static void CancelCannonShooting();
  static void ResetAllMissile();

 private:
  Routine StartWhenLoaded();
  static void TellOfPlayer(const Dictionary& record, const char* what);
  Routine ShowRound(int roundIndex);

  int _shownTime = 0;
};

/// The base of modes in which two sides have a score.
class CampScoreController : public BaseOnlineMissionController {
 public:
  int RedScore = 0, BlueScore = 0;

  void UpdateBattlefieldInfo(const Dictionary& info) override;
  /// The score of the player's side, and that of the other one.
  int OwnScore() const;
  int OpponentScore() const;
};

}  // namespace Realtime
