#pragma once
#include <map>

#include "battle/ai/AIAerobaticType.h"
#include "battle/ai/AiGradeParamCfgData.h"
#include "battle/ai/IAIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateType.h"
#include "battle/ai/states/AiBehaviourParamCfgData.h"

class AIPlaneStateMachine;
class IAIPlaneState;
class UnitManager;

/// A pilot who is a state machine: he flies, looks for targets and fires independently of each other. Times are game
/// time.
class AIPlaneEntity : public IAIPlaneEntity {
 public:
  explicit AIPlaneEntity(const Ref<AIPlaneAction>& planeAction);

  Ref<AIPlaneStateMachine> MajorStateMachine;

  // ---- the pilot's skills
  AIBehaviourParam BehaviourParam;
  AiGradeParam GradeParam;
  float CanSeeAngle = 0;
  float SqrLockDistance = 0;
  float FireMissileInterval = 0;
  float FireCannonInterval = 0;
  /// Gives the pilot the skills that the tables have for this id.
  void SetIntelligent(int aiId);

  // ---- what the pilot does at present
  AIPlaneSpeedStatus SpeedStatus = AIPlaneSpeedStatus::regular;
  /// Degrees a second. Slow planes turn faster.
  float RotateSpeed() const;
  AIAerobaticType AerobaticType() const;
  bool IsInAerobatic() const { return AerobaticType() != AIAerobaticType::none; }

  // ---- the pilot's target
  Ref<UnitManager> AttackTargetUnit;
  void SetAttackTarget(const Ref<UnitManager>& target);
  /// Whether he has a target that still lives.
  bool HasTarget() const;
  bool IsEnemy(const Ref<UnitManager>& targetUnit) const;
  /// How attractive a unit is.
  float CalcTargetWeight(const Ref<UnitManager>& targetUnit) const;

  bool IsBlockTrigger(AIPlaneTriggerType type) const;
  /// Blocks the trigger for `sustain` seconds; 0 ends that.
  void SetBlockTrigger(AIPlaneTriggerType type, float sustain);

  /// The pilot has one state of each kind, made when it is first asked for.
  const Ref<IAIPlaneState>& InstanceState(AIPlaneStateType type);
  void ExecuteMachine() override;
  void OnApplyDamage(int sufferHashCode, int attackerHashCode) override;

 private:
  float ModeFactor(const UnitManager& target) const;

  std::map<AIPlaneTriggerType, double> _blockTriggers;  // until when
  std::map<AIPlaneStateType, Ref<IAIPlaneState>> _stateCache;
};
