#pragma once
#include "battle/flow/online/BaseOnlineMissionController.h"

namespace Realtime {

/// Duels of two teams, for rank or for practice.
class VersusController : public CampScoreController {};

/// Two teams, whose players' scores are added.
class TSCController : public CampScoreController {};

/// Each team defends a base, in several rounds.
class BDBController : public CampScoreController {
 public:
  int RedScoreThisRound = 0, BlueScoreThisRound = 0;

  void UpdateBattlefieldInfo(const Dictionary& info) override;
  void OnUnitDestroy(const Ref<UnitManager>& unit) override;
  static void WarnBuildingDestroy(const std::string& killer, const std::string& dead, bool killerIsMate,
                                  bool deadIsMate);
};

}  // namespace Realtime
