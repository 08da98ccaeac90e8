#pragma once

/// Leads through a battle against warships.
class NavalBattleController {
 public:
  /// Nobody fires before the stage's enemies are there.
  static inline bool IsCreatedEnemyNPC = false;
};
