/*
 * Advances one manoeuvre at a time, a frame per call of `Fly`. `_turned` counts the degrees flown
 * so far, and passing a limit takes the manoeuvre into its next phase. The climbing ones go
 * through `PullUp` and then a wait, `RollOut` or both, while the sideways ones roll just the model
 * and shift the plane. `End` clears the progress, which `Start` leaves as it is, so one manoeuvre
 * has to end before the next begins.
 */
#include "battle/ai/AerobaticFlight.h"

#include <algorithm>

#include "battle/ai/IAIPlaneEntity.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void AerobaticFlight::Start(const IAIPlaneEntity& entity, AIAerobaticType type) {
  Type = type;
  // Half a turn about the plane's own up axis, taken before the plane pitches, because `RollOut`
  // needs the heading from the start.
  _reverseRotation = entity.AITrans->Rotation() * Euler(0, 180, 0);
}

void AerobaticFlight::Fly(IAIPlaneEntity& entity) {
  switch (Type) {
    case AIAerobaticType::top:
      return DoTop(entity);
    case AIAerobaticType::left:
      return HorizRoll(entity, -1);
    case AIAerobaticType::right:
      return HorizRoll(entity, 1);
    case AIAerobaticType::back:
      return DoBack(entity);
    case AIAerobaticType::rapidBack:
      return DoRapidBack(entity);
    default:
      return;
  }
}
void AerobaticFlight::End() {
  _turned = _turnVelocity = _horizVelocity = _levelVelocity = 0;
  Type = AIAerobaticType::none;
}

/// Two rolls of the model, while the plane slides aside.
void AerobaticFlight::HorizRoll(IAIPlaneEntity& entity, float direct) {
  // `SmoothDamp` slows down close to its goal, so the goal lies beyond the 720 degrees that end
  // the manoeuvre.
  constexpr float kAll = 720, kGoal = 810, kSlide = 200;
  if (_turned > kAll) {
    _horizSpeed = 0;
    return End();
  }
  const float last = _turned;
  _turned = SmoothDamp(_turned, kGoal, _turnVelocity, 1, Clock::Frame());
  if (entity.Fighter) {
    // Cut at 720 so that the model ends in the pose it began with: a frame from 715 to 722 turns
    // it by 5.
    const float step = std::min(_turned, kAll) - last;
    entity.Fighter->SetLocalRotation(entity.Fighter->LocalRotation() * Euler(0, 0, -direct * step));
  }
  _horizSpeed = SmoothDamp(_horizSpeed, _turned <= kAll / 2 ? kSlide : 0, _horizVelocity, 0.5f, Clock::Frame());
  SceneObject& plane = *entity.AITrans;
  plane.SetPosition(plane.Position() + plane.Right() * (direct * _horizSpeed * Clock::Frame()));
}

void AerobaticFlight::DoBack(IAIPlaneEntity& entity) {
  constexpr double kInverted = 1;  // seconds
  // `_pullUpEnd` stands still once `PullUp` is done, so the second upside down counts from there.
  if (PullUp(entity, 180, 270, 1) && Clock::Game() > _pullUpEnd + kInverted) RollOut(entity);
}

void AerobaticFlight::DoRapidBack(IAIPlaneEntity& entity) {
  constexpr float kMost = 235;
  if (!entity.AttackTarget) return End();
  if (PullUp(entity, kMost, 325, 2.5f)) return RollOut(entity);
  const glm::vec3 way = entity.AttackTarget->Position() - entity.AITrans->Position();
  // Just over the limit, so that `PullUp` reports from the next frame on that it is done and
  // `RollOut` takes over.
  if (Angle(entity.AITrans->Forward(), way) < 10) _turned = kMost + 0.1f;  // the nose is on the target
}

void AerobaticFlight::DoTop(IAIPlaneEntity& entity) {
  constexpr double kClimb = 1;  // seconds
  if (PullUp(entity, 70, 90, 0.5f) && Clock::Game() > _pullUpEnd + kClimb) End();
}

bool AerobaticFlight::PullUp(IAIPlaneEntity& entity, float degrees, float goal, float time) {
  if (_turned > degrees) return true;
  const float last = _turned;
  _turned = SmoothDamp(_turned, goal, _turnVelocity, time, Clock::Frame());
  // A negative pitch raises the nose. The cut keeps the sum exact: with a limit of 70, a frame
  // from 68 to 71 pitches by -2.
  entity.AITrans->SetRotation(entity.AITrans->Rotation() * Euler(last - std::min(_turned, degrees), 0, 0));
  _pullUpEnd = Clock::Game();
  return false;
}

void AerobaticFlight::RollOut(IAIPlaneEntity& entity) {
  constexpr float kLevelTime = 0.3f, kRotateSpeed = 120, kClose = 0.5f;
  SceneObject& plane = *entity.AITrans;
  // From exactly upside down this is a roll of 180 degrees, which takes about 1.5 seconds.
  plane.SetRotation(RotateTowards(plane.Rotation(), _reverseRotation, kRotateSpeed * Clock::Frame()));
  float roll = 0;
  if (entity.Fighter) {
    glm::vec3 pose = entity.Fighter->LocalEuler();
    pose.z = SmoothDampAngle(pose.z, 0, _levelVelocity, kLevelTime, Clock::Frame());
    entity.Fighter->SetLocalEuler(pose);
    // The short way round: a roll of 359.8 is just 0.2 away from level.
    roll = DeltaAngle(pose.z, 0);
  }
  if (Angle(plane.Rotation(), _reverseRotation) < kClose && std::abs(roll) < kClose) End();
}
