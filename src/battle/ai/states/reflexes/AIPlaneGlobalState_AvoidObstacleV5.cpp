/*
 * Probes terrain and water with rays and works through steps kept in `Substep`. `Probing` looks
 * around every 0.2 seconds, and a free way leads to `Steering` for three seconds. If no way is
 * free, a half loop is started and `TurningBack` waits for its end, after which `FlyingOn` keeps
 * the new course for another three seconds. Ground close below is handled apart from other
 * obstacles, with climbs only.
 */
#include "battle/ai/states/reflexes/AIPlaneGlobalState_AvoidObstacleV5.h"

#include <algorithm>
#include <array>
#include <optional>

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "core/LayerMgr.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/physics/Raycast.h"

static constexpr double kDetectInterval = 0.2, kStep = 3;  // seconds
// Obstacles count within 400, but a way out must be free for 800, so that he doesn't steer into
// the next one.
static constexpr float kDetect = 400, kFindWay = 800;

// `beside` shifts the start of the ray away from the plane's middle, which lets a caller probe
// along the wings.
static bool IsFree(const SceneObject& plane, glm::vec3 way, float length, glm::vec3 beside = glm::vec3(0)) {
  constexpr int kLayers = Tarn::LayerMgr::LayerMask_Terrain | Tarn::LayerMgr::LayerMask_Water;
  return !Raycast(plane.Position() + beside, way, length, kLayers);
}

/// A free way upwards, more likely to one side than straight up.
static std::optional<glm::vec3> FindClimb(const SceneObject& plane) {
  const glm::vec3 ahead = plane.Forward(), right = plane.Right(), up = plane.Up();
  const struct {
    glm::vec3 Way;
    float Weight;
  } ways[] = {
      {up, 1}, {up + ahead + right, 3}, {up + ahead - right, 3}, {up - ahead + right, 3}, {up - ahead - right, 3}};
  std::array<float, std::size(ways)> weights;
  std::ranges::transform(ways, weights.begin(),
                         [&](const auto& way) { return IsFree(plane, way.Way, kFindWay) ? way.Weight : 0; });
  // Blocked ways weigh 0. If straight up and both climbs to the front are free, the weights are 1,
  // 3, 3, 0, 0 and the sum is 7. A draw of 2.5 passes the first, leaves 1.5, and picks the second.
  float draw = Random::Range(0.f, weights[0] + weights[1] + weights[2] + weights[3] + weights[4]);
  for (size_t i = 0; i < weights.size(); i++) {
    // The test for weight keeps a draw of exactly 0 from picking a blocked way.
    if (weights[i] > 0 && draw <= weights[i]) return ways[i].Way;
    draw -= weights[i];
  }
  return std::nullopt;
}

// Three parallel rays look ahead, from the middle and 10 to either side, and one each looks left,
// right and up. Downwards is left to `Probe`, which needs that answer by itself.
static bool IsNearObstacle(const SceneObject& plane) {
  const glm::vec3 ahead = plane.Forward(), right = plane.Right();
  constexpr float kWing = 10;
  return !(IsFree(plane, ahead, kDetect) && IsFree(plane, ahead, kDetect, -right * kWing) &&
           IsFree(plane, ahead, kDetect, right * kWing) && IsFree(plane, -right, kDetect) &&
           IsFree(plane, right, kDetect) && IsFree(plane, plane.Up(), kDetect));
}

/// The first free one of these ways, tried in random order.
static std::optional<glm::vec3> FindWay(const SceneObject& plane, std::array<glm::vec3, 5> ways) {
  // Swapping each entry with a random one shuffles the copy, so the caller's order gives no way
  // preference.
  for (auto& way : ways) std::swap(way, ways[Random::Range(0, static_cast<int>(ways.size()))]);
  const auto* way = std::ranges::find_if(ways, [&](glm::vec3 w) { return IsFree(plane, w, kFindWay); });
  return way == ways.end() ? std::nullopt : std::optional(*way);
}
static std::optional<glm::vec3> FindWay(const SceneObject& plane) {
  const glm::vec3 ahead = plane.Forward(), right = plane.Right(), up = plane.Up();
  // The ways sideways are tried only when everything towards the front is blocked.
  const auto forward =
      FindWay(plane, {ahead, ahead + right + up, ahead + right - up, ahead - right + up, ahead - right - up});
  return forward ? forward : FindWay(plane, {right, right + up, right - up, -right + up, -right - up});
}

void AIPlaneGlobalState_AvoidObstacleV5::Enter(AIPlaneEntity&) { _nextCheckTime = Clock::Game() + kDetectInterval; }

bool AIPlaneGlobalState_AvoidObstacleV5::Excute(AIPlaneEntity& entity) {
  // During a manoeuvre the steps stand still. `TurningBack` relies on this: it is reached only
  // once the half loop has ended.
  if (AIUtilities::IsCloseToRecaptureFlag(entity) || entity.IsInAerobatic()) return false;
  const double now = Clock::Game();
  switch (Substep) {
    case Steering:
      return Steer(entity);
    case TurningBack:  // the half loop is over
      _stepFinishTime = now + kStep;
      Substep = FlyingOn;
      return false;
    case FlyingOn:
      if (now <= _stepFinishTime) return true;
      Substep = Probing;
      return false;
    default:
      if (now <= _nextCheckTime) return false;
      _nextCheckTime = now + kDetectInterval;
      Probe(entity);
      return false;
  }
}

void AIPlaneGlobalState_AvoidObstacleV5::Probe(AIPlaneEntity& entity) {
  const SceneObject& plane = *entity.AITrans;
  const bool isLow = !IsFree(plane, -plane.Up(), kDetect);
  if (!isLow && !IsNearObstacle(plane)) return;
  // If he is low and each climb is blocked, no half loop follows; the step stays `Probing` and he
  // looks again after the interval.
  if (const auto way = isLow ? FindClimb(plane) : FindWay(plane)) {
    _targetDir = *way;
    _stepFinishTime = Clock::Game() + kStep;
    Substep = Steering;
  } else if (!isLow) {
    entity.MajorStateMachine->StartAerobatic(AIAerobaticType::back);
    Substep = TurningBack;
  }
}

/// The plane is slow at first, since slow planes turn faster.
bool AIPlaneGlobalState_AvoidObstacleV5::Steer(AIPlaneEntity& entity) {
  const double left = _stepFinishTime - Clock::Game();
  if (left <= 0) {
    Substep = Probing;
    return false;
  }
  AIUtilities::RotateTowardRotation(entity, LookRotation(_targetDir), entity.RotateSpeed());
  // Of the three seconds he brakes for the first two and speeds up in the last.
  entity.SpeedStatus = left > 1 ? AIPlaneSpeedStatus::down : AIPlaneSpeedStatus::up;
  return true;
}
