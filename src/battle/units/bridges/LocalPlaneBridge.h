#pragma once
#include "battle/units/bridges/PlaneBridge.h"

class PlayerPlaneAction;

/// The plane that this player flies.
class LocalPlaneBridge : public PlaneBridge {
 public:
  using PlaneBridge::PlaneBridge;

  /// None before the unit is built.
  Ref<PlayerPlaneAction> PlaneAction();

  bool IsAerobatic() override;
  bool IsSpeedUp() override;
  bool IsAutoPilot() override;
  bool IsEnterAnim() override;

 private:
  Ref<PlayerPlaneAction> _planeAction;
};
