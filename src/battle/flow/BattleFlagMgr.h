#pragma once
#include <vector>

#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleFlagBase.h"

class UnitManager;

/// The flags of a battle for flags, and the places where they belong. In other battles there are none.
class BattleFlagMgr {
 public:
  // ---- whoever begins the battle hands them over: one of each for a side
  static void SyncFlagList(const std::vector<Ref<BattleFlag>>& flagList);
  static void SyncFlagBaseList(const std::vector<Ref<BattleFlagBase>>& flagBaseList);
  static void Clear();

  static Ref<BattleFlag> GetBattleFlag(Camp camp);
  static Ref<BattleFlag> GetEnemyBattleFlag(Camp myCamp);
  static Ref<BattleFlagBase> GetBattleFlagBase(Camp camp);
  static Ref<BattleFlagBase> GetEnemyBattleFlagBase(Camp myCamp);
  static bool IsUnitCapturingFlag(const Ref<UnitManager>& unitManager);

  /// Planes take flags that they touch, and bring them home. Call it once a frame where no server decides that.
  static void UpdateFlag();

 private:
  static std::vector<Ref<BattleFlag>> flags;
  static std::vector<Ref<BattleFlagBase>> flagBases;
};
