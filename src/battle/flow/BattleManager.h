#pragma once
#include "core/MonoSingleton.h"

/// Leads through one battle. It exists as long as the battle does.
class BattleManager : public MonoSingleton<BattleManager> {
 public:
  /// A film plays, and the battle waits for it.
  bool IsInMovie = false;
  bool IsFinished = false;
  /// The player has seen how the battle ended, and may leave.
  bool OverPageReady = false;

  /// Nothing counts any more. False outside of battles.
  static bool IsGameOver();

 protected:
  void Construct() override;
  void Release() override;
};
