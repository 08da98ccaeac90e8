#pragma once
#include "core/MonoSingleton.h"

/// What battles tell their page.
class BattleUIAgent : public MonoSingleton<BattleUIAgent> {
 public:
  /// The bar shows that the energy is used up.
  void EnableEnergyAnim(bool active);

 protected:
  void Construct() override;
  void Release() override;
};
