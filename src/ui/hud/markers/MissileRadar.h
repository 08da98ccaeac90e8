#pragma once
#include <deque>
#include <map>

#include "core/MonoSingleton.h"

class MissileArrow;
class MissileTrace;
class MissileWarning;

/// Warns the player of missiles that come for him, the more urgently the nearer they are.
class MissileRadar : public MonoSingleton<MissileRadar> {
 public:
  /// The cameras have moved by then.
  static constexpr int LateOrder = 100;

  Ref<::MissileWarning> MissileWarning;

  void Start() override;
  void LateUpdate() override;

 protected:
  void Construct() override;

 private:
  Ref<MissileArrow> Create();
  bool IsThreat(const MissileTrace& missile, glm::vec3 player) const;
  void MissileWaring(float sqrDistance);
  void Free(const Ref<MissileArrow>& arrow);

  Ref<MissileArrow> _template;
  std::deque<Ref<MissileArrow>> _availableMissileArrows;
  std::map<int, Ref<MissileArrow>> _missileArrows;  // by the missile's id
  float warningAngle = 60;                          // for missiles without a target
  double _lastAlertTime = 0;
  float _lastAlertIntevalTime = 0.1f;
};
