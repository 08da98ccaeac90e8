#include "ui/modes/online/MatchRadarController.h"

#include "core/math/MathUtil.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "engine/tween/Animate.h"

void RadarPointTwinkling::Init(float speed) { rotateSpeed = speed == 0 ? 0.00001f : speed; }

void RadarPointTwinkling::OnEnable() {
  if (rotateSpeed == 0) rotateSpeed = 30;
  ResetPos();
}
void RadarPointTwinkling::OnDisable() { tween.Kill(true); }

void RadarPointTwinkling::PlayTween() {
  if (std::exchange(isPlaying, true)) return;
  constexpr float kSeconds = 2;
  tween = Animate(this, 1.f, 0.f, kSeconds, [this](float alpha) { Image->SetAlpha(alpha); })
              .Ease(easeType)
              .RealTime()
              .OnComplete({this, &RadarPointTwinkling::Finish});
}
void RadarPointTwinkling::Finish() {
  ResetPos();
  isPlaying = false;
}

void RadarPointTwinkling::ResetPos() {
  constexpr float kRadius = 160;
  glm::vec2 place;
  do {
    place = {Random::Range(-1.f, 1.f), Random::Range(-1.f, 1.f)};
  } while (glm::dot(place, place) > 1);
  Box::Of(Image->Owner())->AnchoredPosition = place * kRadius;
  playTime = (360 - GetAngle()) / rotateSpeed;
}
/// The point's angle from the sweep's bright edge, in degrees.
float RadarPointTwinkling::GetAngle() const {
  constexpr float kEdge = 16.4f;
  const glm::vec2 place = Box::Of(Image->Owner())->AnchoredPosition;
  const float fromBelow = glm::degrees(std::atan2(place.x, -place.y));
  return MathUtil::PruneAngleTo_0_360(MathUtil::PruneAngleTo_0_360(fromBelow) - kEdge);
}

// ---------------------------------------------------------------- the sweep

void MatchRadarController::Awake() {
  for (const auto& point : twinklingArr) {
    if (point) point->Init(rotateGo->Speed);
  }
  lapTime = rotateGo->GetLapUseTime();
}
void MatchRadarController::OnEnable() { intervalTime = 0; }
void MatchRadarController::Update() {
  constexpr float kWindow = 0.2f;
  intervalTime += Clock::Frame();
  if (intervalTime > lapTime) intervalTime = 0;
  for (const auto& point : twinklingArr) {
    if (point && point->PlayTime() < intervalTime && intervalTime < point->PlayTime() + kWindow) point->PlayTween();
  }
}
