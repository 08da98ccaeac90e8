#pragma once
#include "battle/ai/states/IAIPlaneState.h"
#include "engine/type/Object.h"

class UnitManager;

/// Finds the pilot's targets: now and then, when one is gone, and when he is hit. Where bases are defended he also
/// looks after the buildings of both sides.
class AIPlaneSearchTarget_Default : public IAIPlaneState {
 public:
  AIPlaneSearchTarget_Default() : IAIPlaneState(AIPlaneStateType::SearchTarget_Default) {}

  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;
  void OnApplyDamage(AIPlaneEntity& entity, int sufferHashCode, int attackerHashCode);

 private:
  void SwitchLater(int hashCode);
  void CheckDelayedSwitch(AIPlaneEntity& entity);
  void CheckEnemyBaseBuilding(AIPlaneEntity& entity);
  void DefendBase(AIPlaneEntity& entity, int sufferHashCode, int attackerHashCode);
  void FightBack(AIPlaneEntity& entity, const Ref<UnitManager>& attacker);

  double _nextSearchTargetTime = 0, _nextSwitchTargetTime = 0, _nextFightbackTargetTime = 0;
  double _nextCheckEnemyBaseBuildingTime = 0;
  bool _hasTargetLastFrame = false;
  float _switchTargetDelay = 0;
  int _delayTargetHashCode = 0;
};
