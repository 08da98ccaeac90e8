/*
 * Draws the number of missiles on entry, then fires them one by one with a pause in between. When
 * none are left, or none were drawn, control goes back to `Fire_PrepareFire`.
 */
#include "battle/ai/states/fire/AIPlaneFireState_FireMissile.h"

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

// One draw decides whether he fires at all, a second one how many. Against a ground target with
// `gt2MissileProb` 0.5 and `gt4MissileProb` 0.2, a draw of 0.7 gives one missile, 0.3 gives two,
// and 0.1 gives four, or two if the target is 5 degrees or more off the nose.
static int ChooseCount(const AIPlaneEntity& entity) {
  constexpr float kStraightAhead = 5;
  if (Random::Range(0.f, 1.f) >= entity.BehaviourParam.fireMissileProb) return 0;
  const float draw = Random::Range(0.f, 1.f);
  const auto& target = entity.AttackTargetUnit;
  if (!target || !BattleContext::IsGroundUnit(target->UnitType)) {
    return draw < entity.BehaviourParam.doubleMissileProb ? 2 : 1;
  }
  if (draw >= entity.GradeParam.gt2MissileProb) return 1;
  const glm::vec3 way = entity.AttackTarget->Position() - entity.AITrans->Position();
  return draw < entity.GradeParam.gt4MissileProb && Angle(entity.AITrans->Forward(), way) < kStraightAhead ? 4 : 2;
}

void AIPlaneFireState_FireMissile::Enter(AIPlaneEntity& entity) {
  _fireMissileCnt = ChooseCount(entity);
  _fireNextMissileTime = Clock::Game();
}
bool AIPlaneFireState_FireMissile::Excute(AIPlaneEntity& entity) {
  if (_fireMissileCnt < 1) {
    entity.MajorStateMachine->FireStateMachine->EnterState(AIPlaneStateType::Fire_PrepareFire);
  } else if (Clock::Game() > _fireNextMissileTime) {
    _fireMissileCnt--;
    // The pause is half a second or a whole one, drawn anew after each missile.
    _fireNextMissileTime = Clock::Game() + (Random::Range(0, 2) == 0 ? 0.5 : 1);
    entity.PlaneAction->MissileFire(entity.AttackTargetUnit);
  }
  return false;
}
