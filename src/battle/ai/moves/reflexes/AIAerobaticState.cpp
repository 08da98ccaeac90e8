#include "battle/ai/moves/reflexes/AIAerobaticState.h"

#include <algorithm>

#include "battle/ai/moves/AIEntity.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

void AIAerobaticState::StartAerobaticMove(AIEntity& entity, AIAerobaticType aerobaticType) {
  entity.isInAerobatic = true;
  entity.aerobaticCmd = aerobaticType;
}

bool AIAerobaticState::AIExcute(AIEntity& entity) {
  if (!entity.isInAerobatic) {
    WatchForMissiles(entity);
    return false;
  }
  if (!_curInAerobatic) {
    _curInAerobatic = true;
    _reverseRotation = entity.AITrans->Rotation() * Euler(0, 180, 0);
  }
  DoAerobaticMove(entity);
  return true;
}

void AIAerobaticState::WatchForMissiles(AIEntity& entity) {
  if (_nextAerobaticTime < 0) {
    if (_watch.Notices(entity) && Random::Range(0.f, 1.f) < entity.enterAerobaticProb) {
      _nextAerobaticTime = Clock::Game() + entity.aerobaticReactDelay;
    }
  } else if (Clock::Game() > _nextAerobaticTime) {
    _nextAerobaticTime = -1;
    StartAerobaticMove(entity, ChooseAerobatic());
  }
}
AIAerobaticType AIAerobaticState::ChooseAerobatic() {
  const float chance = Random::Range(0.f, 1.f);
  if (chance < 0.35f) return AIAerobaticType::left;
  if (chance < 0.7f) return AIAerobaticType::right;
  return chance < 0.9f ? AIAerobaticType::back : AIAerobaticType::top;
}

void AIAerobaticState::DoAerobaticMove(AIEntity& entity) {
  switch (entity.aerobaticCmd) {
    case AIAerobaticType::left:
      return HorizRoll(entity, -1);
    case AIAerobaticType::right:
      return HorizRoll(entity, 1);
    case AIAerobaticType::back:
      return DoBack(entity);
    case AIAerobaticType::rapidBack:
      return DoRapidBack(entity);
    default:
      return DoTop(entity);
  }
}
void AIAerobaticState::End(AIEntity& entity) {
  _turned = _turnVelocity = _horizVelocity = _levelVelocity = 0;
  _curInAerobatic = false;
  entity.isInAerobatic = false;
}

// ---------------------------------------------------------------- the manoeuvres

/// Two rolls of the model, while the plane slides aside.
void AIAerobaticState::HorizRoll(AIEntity& entity, float direct) {
  constexpr float kAll = 720, kGoal = 810, kSlide = 200;
  if (_turned > kAll) {
    _horizSpeed = 0;
    return End(entity);
  }
  const float last = _turned;
  _turned = SmoothDamp(_turned, kGoal, _turnVelocity, 1, Clock::Frame());
  if (entity.Fighter) {
    const float step = std::min(_turned, kAll) - last;
    entity.Fighter->SetLocalRotation(entity.Fighter->LocalRotation() * Euler(0, 0, -direct * step));
  }
  _horizSpeed = SmoothDamp(_horizSpeed, _turned <= kAll / 2 ? kSlide : 0, _horizVelocity, 0.5f, Clock::Frame());
  SceneObject& plane = *entity.AITrans;
  plane.SetPosition(plane.Position() + plane.Right() * (direct * _horizSpeed * Clock::Frame()));
}

void AIAerobaticState::DoBack(AIEntity& entity) {
  constexpr double kInverted = 1;  // seconds
  if (PullUp(entity, 180, 270, 1) && Clock::Game() > _pullUpEnd + kInverted) RollOut(entity);
}

void AIAerobaticState::DoRapidBack(AIEntity& entity) {
  constexpr float kMost = 235;
  if (!entity.AttackTarget) return;
  if (PullUp(entity, kMost, 325, 2.5f)) return RollOut(entity);
  const glm::vec3 way = entity.AttackTarget->Position() - entity.AITrans->Position();
  if (Angle(entity.AITrans->Forward(), way) < 10) _turned = kMost + 0.1f;  // the nose is on the target
}

void AIAerobaticState::DoTop(AIEntity& entity) {
  constexpr double kClimb = 1;  // seconds
  if (PullUp(entity, 70, 90, 0.5f) && Clock::Game() > _pullUpEnd + kClimb) End(entity);
}

bool AIAerobaticState::PullUp(AIEntity& entity, float degrees, float goal, float time) {
  if (_turned > degrees) return true;
  const float last = _turned;
  _turned = SmoothDamp(_turned, goal, _turnVelocity, time, Clock::Frame());
  entity.AITrans->SetRotation(entity.AITrans->Rotation() * Euler(last - std::min(_turned, degrees), 0, 0));
  _pullUpEnd = Clock::Game();
  return false;
}

void AIAerobaticState::RollOut(AIEntity& entity) {
  constexpr float kLevelTime = 0.3f, kRotateSpeed = 120, kClose = 0.5f;
  SceneObject& plane = *entity.AITrans;
  plane.SetRotation(RotateTowards(plane.Rotation(), _reverseRotation, kRotateSpeed * Clock::Frame()));
  float roll = 0;
  if (entity.Fighter) {
    glm::vec3 pose = entity.Fighter->LocalEuler();
    pose.z = SmoothDampAngle(pose.z, 0, _levelVelocity, kLevelTime, Clock::Frame());
    entity.Fighter->SetLocalEuler(pose);
    roll = DeltaAngle(pose.z, 0);
  }
  if (Angle(plane.Rotation(), _reverseRotation) < kClose && std::abs(roll) < kClose) End(entity);
}
