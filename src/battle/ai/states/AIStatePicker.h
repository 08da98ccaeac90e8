#pragma once
#include "battle/ai/states/AIPlaneStateType.h"

class AIPlaneEntity;

/// Where a pilot and his target have to be for a state. Areas are those of `AIUtilities::CalcRelativeArea`.
struct AIStateEnterCond {
  int NeedTarget = 0;  // 1 with a target, -1 without one, 0 both
  int AreaMask_A = 0;  // where the target sees him
  int AreaMask_B = 0;  // where he sees the target
  float MinDistance = 0;
  float MaxDistance = 0;
};

/// Chooses what a pilot flies next: by chance, among all that fits.
class AIStatePicker {
 public:
  /// The ranges of the pilot's weapons are read only here.
  explicit AIStatePicker(const AIPlaneEntity& aiEntity);

  /// Null when nothing fits.
  AIPlaneStateType PickAIStateType() const;
  AIStateEnterCond GetStateEnterCond(AIPlaneStateType stateType) const;

 private:
  float Weight(AIPlaneStateType type, int& level) const;

  const AIPlaneEntity& _entity;
  float _cannonDistance, _lockDistance;
};
