#pragma once
#include "core/MonoSingleton.h"

/// Leads through one battle. It exists as long as the battle does.
class BattleManager : public MonoSingleton<BattleManager> {
 public:
  /// The player has seen how the battle ended, and may leave.
  bool OverPageReady = false;

 protected:
  void Construct() override;
  void Release() override;
};
