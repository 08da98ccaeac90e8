#pragma once
#include <vector>

#include "battle/units/MissileProperty.h"
#include "engine/object/SceneObject.h"

class MissileTarget;
class PlayerPlaneAction;

/// Locks the player's missiles on to their targets.
class TargetLockerManager : public Component {
 public:
  /// Lets go of all targets.
  void SetPara(const Ref<PlayerPlaneAction>& playerPlaneAction, const Ref<Tarn::MissileProperty>& airMissileProperty,
               const Ref<Tarn::MissileProperty>& groundMissileProperty);
  /// Whether a missile that cares for one kind of target takes this one.
  static bool IsMatchTarget(Tarn::TargetType targetType, Tarn::TargetType attackerCareType);

  // Those that are locked.
  std::vector<Ref<MissileTarget>> GetAirTargets() const;
  std::vector<Ref<MissileTarget>> GetGroundTargets() const;
};
