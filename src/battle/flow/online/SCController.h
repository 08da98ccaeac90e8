#pragma once
#include "battle/flow/online/BaseOnlineMissionController.h"

class PlayerAgent;

namespace Realtime {

/// Everyone for himself: the players are ranked by their score, until the server says how they have ended. The dead
/// stand behind the living.
class SCController : public BaseOnlineMissionController {
 public:
  void Update() override;
  void UpdateBattlefieldInfo(const Dictionary& info) override;
  void GameOver() override;

  /// Sorts the battlefield's players.
  void UpdateRank();
  /// Takes the final ranks of a battle's status.
  void FreezeRank(const Dictionary& miscStatus);

 protected:
  virtual int CalcRankSortWeight(const Ref<PlayerAgent>& playerAgent) const;

 private:
  bool isFreezeRank = false;
  double _lastUpdateTime = 0;
};

/// `SCController`, but the dead aren't ranked behind the living.
class MeleeController : public SCController {
 protected:
  int CalcRankSortWeight(const Ref<PlayerAgent>& playerAgent) const override;
};

/// Nobody wins: a player who gives up leaves the room.
class FreeFlightController : public BaseOnlineMissionController {
 public:
  void AddListener() override;

 private:
  void OnSurrender();
};

}  // namespace Realtime
