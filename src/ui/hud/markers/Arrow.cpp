#include "ui/hud/markers/Arrow.h"

#include "battle/presentation/camera/CameraManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"

static constexpr glm::vec3 kInvisible{0, -200000, 0};

void Arrow::Awake() {
  _arrowSize = ArrowEntity->SizeDelta;
  Park();
}

void Arrow::Park() {
  if (Owner().LocalPosition() != kInvisible) Owner().SetLocalPosition(kInvisible);
}

bool Arrow::UpdateArror() {
  const auto camera = CameraManager::Viewer();
  if (!camera || !Target || !Src || !Target->Active() || !Src->Active()) {
    Park();
    return false;
  }
  glm::vec3 point = camera->WorldToViewport(Target->Position()) - glm::vec3(0.5f, 0.5f, 0);
  if (point.z < 0) point = {-point.x, -point.y, point.z};
  const glm::vec3 way = Src->Position() - Target->Position();
  const float sqrDistance = glm::dot(way, way);

  constexpr float kSeen = 0.45f, kFar = 20000;
  const bool isSeen = point.z >= 0 && std::abs(point.x) <= kSeen && std::abs(point.y) <= kSeen;
  if (isSeen && sqrDistance <= kFar * kFar && !PointsAlways()) {
    Park();
    return false;
  }
  const bool appears = Owner().LocalPosition() == kInvisible;
  Owner().SetLocalPosition({0, -50, 0});
  Turn(point, appears);
  if (!PointsAlways()) Slide(point.z);
  Resize(sqrDistance);
  return true;
}

/// Arrows to what is behind the player point to the side rather than down.
void Arrow::Turn(glm::vec3 relativePoint, bool atOnce) {
  const float aside = std::abs(relativePoint.x);
  if (relativePoint.z < 0) {
    if (aside > 0.2f && aside < 1) {
      relativePoint.x *= glm::clamp(5 * aside, 1.f, 3.f);
    } else if (aside < 3) {
      relativePoint.x *= glm::clamp(3 / std::max(aside, 0.001f), 1.f, 3.f);
    }
  }
  constexpr float kUpright = 270, kAskew = 10, kSpeed = 5;
  const float bearing = glm::degrees(std::atan2(relativePoint.y, relativePoint.x)) + kUpright;
  const float wanted = std::fmod(bearing, 360.f) - kAskew;
  lastRotateZAngle = LerpAngle(lastRotateZAngle, wanted, atOnce ? 1 : std::min(Clock::Frame() * kSpeed, 1.f));
  Owner().SetLocalEuler({0, 0, lastRotateZAngle});
}

void Arrow::Slide(float depth) {
  constexpr float kNear = 500, kTime = 0.38f;
  const float ahead = depth < kNear ? 303 : 253, behind = depth > -kNear ? 354 : 422;
  const float radius = (depth > 0 ? ahead : behind) * DistanceModule;
  SceneObject& picture = ArrowEntity->Owner();
  const float y =
      SmoothDamp(picture.LocalPosition().y, radius, arrowLocalYVelocity, kTime, std::max(Clock::Frame(), 1e-6f));
  picture.SetLocalPosition({0, y, 0});
}

/// The nearer the target, the larger the arrow.
void Arrow::Resize(float sqrDistance) {
  const float wanted = glm::clamp(1.5f - std::min(sqrDistance * 0.00000025f, 1.f), 0.8f, 1.2f);
  if (std::abs(_scaleModule - wanted) <= 0.0001f) return;
  _scaleModule = wanted;
  ArrowEntity->SizeDelta = _arrowSize * wanted;
}
