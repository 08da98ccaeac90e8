/*
 * Looks for chasing missiles while no manoeuvre runs, and moves a running one on with each call.
 * The manoeuvre itself lives in the major state machine, so it makes no difference here who
 * started it.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalAerobatic.h"

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/units/weapons/MissileTrace.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

static constexpr double kDetectMissileInterval = 1, kDetectMissileFreeze = 3;

void AIPlaneGlobalState_GlobalAerobatic::Enter(AIPlaneEntity&) {
  _nextDetectMissileTime = Clock::Game() + kDetectMissileInterval;
}

bool AIPlaneGlobalState_GlobalAerobatic::Excute(AIPlaneEntity& entity) {
  if (!entity.IsInAerobatic() && Clock::Game() > _nextDetectMissileTime) DetectMissile(entity);
  // Asked again because `DetectMissile` may just have started a manoeuvre, which then flies in
  // this same call.
  if (!entity.IsInAerobatic()) return false;
  entity.MajorStateMachine->Aerobatic.Fly(entity);
  return true;
}

/// The manoeuvre that the pilot chooses. `side` is positive when the missile is on his right.
static AIAerobaticType ChooseAerobatic(const AIPlaneEntity& entity, float side) {
  // One draw serves all the limits. With `dodgeMissileProb` 0.8, `flipFlopProb` 0.2 and
  // `climboutProb` 0.3, a draw of 0.9 does nothing, 0.1 gives `back`, 0.4 gives `top`, and 0.6
  // turns to the missile's side.
  const float draw = Random::Range(0.f, 1.f);
  const AiGradeParam& grade = entity.GradeParam;
  if (draw >= entity.BehaviourParam.dodgeMissileProb) return AIAerobaticType::none;
  if (draw < grade.flipFlopProb) return AIAerobaticType::back;
  if (draw < grade.flipFlopProb + grade.climboutProb) return AIAerobaticType::top;
  return side > 0 ? AIAerobaticType::right : AIAerobaticType::left;
}

void AIPlaneGlobalState_GlobalAerobatic::DetectMissile(AIPlaneEntity& entity) {
  constexpr float kMinHeight = 600, kAware = 800;
  const SceneObject& plane = *entity.AITrans;
  // The time of the next check stays as it is, so the search starts as soon as neither reason
  // holds.
  if (plane.Position().y < kMinHeight || entity.IsBlockTrigger(AIPlaneTriggerType::T06)) return;
  const auto missile = AIUtilities::FindChasingMissile(entity, kAware);
  // A missile found costs three seconds even if he then decides not to dodge.
  _nextDetectMissileTime = Clock::Game() + (missile ? kDetectMissileFreeze : kDetectMissileInterval);
  if (!missile) return;
  const float side = glm::dot(plane.Right(), missile->Owner().Position() - plane.Position());
  if (const auto type = ChooseAerobatic(entity, side); type != AIAerobaticType::none) {
    entity.MajorStateMachine->StartAerobatic(type);
  }
}
