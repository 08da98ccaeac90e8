#pragma once
#include "ui/hud/markers/ScreenMark.h"

class Warship;

/// The mark over a whole warship. The ship shows it while the player is far away.
class ShipTargetRect : public ScreenMark {
 public:
  static constexpr int LateOrder = 100;

  void InitTarget(const Ref<Warship>& warship);

  void LateUpdate() override;

 private:
  Ref<Warship> _warship;
};
