#include "battle/presentation/effects/plane/TrailRender.h"

#include <span>

#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/flight/manoeuvres/AerobaticType.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/effects/LineRenderer.h"
#include "ui/UIDataUtils.h"

namespace {

constexpr float TrailLength = 67.08f;

// How many places back each point lies, at a speed at which ten of them are as long as a trail.
constexpr float PlayerPoints[] = {0,    0.15f, 0.45f, 0.75f, 1.05f, 1.5f, 2.1f, 2.7f, 3.3f,
                                  3.9f, 4.5f,  5.1f,  5.7f,  6.3f,  6.9f, 7.5f, 8.1f, 10};
constexpr float OtherPoints[] = {0, 0.75f, 2.1f, 3.9f, 5.7f, 7.5f, 8.1f, 10};
std::span<const float> PointsOf(bool isPlayer) {
  return isPlayer ? std::span<const float>(PlayerPoints) : std::span<const float>(OtherPoints);
}

}  // namespace

void TrailRender::Init(bool isPlayer) {
  _isPlayer = isPlayer;
  if (isPlayer) {
    ListenToSpeed();
    Messenger::AddListener("ShowAutopilot", this, &TrailRender::OnShowAutopilot);
    Messenger::AddListener("StartAerobatic", this, &TrailRender::OnStartAerobatic);
    Messenger::AddListener("EndingAerobatic", this, &TrailRender::OnEndingAerobatic);
  }
  PointTargets = Owner().Parent();
  trailType = PointTargets->Name == "TL" ? TrailType::TL : TrailType::TR;
  Owner().Add<LineRenderer>();
  _line = Get<LineRenderer>();
  _line->Material = lineMaterial;
  _line->StartWidth = 0.25f;
  _line->EndWidth = 1;
  _line->Points.resize(PointsOf(isPlayer).size());
  _line->SetEnabled(false);
  _inited = true;
}

// ---------------------------------------------------------------- what the player's plane does

void TrailRender::OnSpeed(SpeedStatus status) { ChangeSpeedStatus(status); }
void TrailRender::ChangeSpeedStatus(SpeedStatus newStatus) {
  if (newStatus == curSpeedStatus) return;
  if (newStatus == SpeedStatus::SpeedUp) {
    targetAlphaScale = maxTargetAlphaScale;
    alphaScaleSmoothTime = toMaxSmoothTime;
  } else if (newStatus == SpeedStatus::SpeedDown) {
    targetAlphaScale = minTargetAlphaScale;
    alphaScaleSmoothTime = toMinSmoothTime;
  } else {
    targetAlphaScale = normalTargetAlphaScale;
  }
  alphaScaleVelocity = 0;
  curSpeedStatus = newStatus;
}

void TrailRender::OnShowAutopilot(bool shown) { isAutoPilot = shown; }
void TrailRender::OnStartAerobatic(AerobaticType type) {
  const bool isRoll = type == AerobaticType::RollLeft || type == AerobaticType::RollRight;
  if (isRoll) aerobaticStauts = TrailStatus::InAerobatics;
}
void TrailRender::OnEndingAerobatic(AerobaticType, float endingTime) {
  aerobaticStauts = TrailStatus::AerobaticsEnding;
  aerobaticEndingTime = endingTime;
  aerobaticEndingUsedTime = 0;
}

// ---------------------------------------------------------------- each frame

/// A plane that returns does so elsewhere: its old way must not lead there, and the manoeuvre in which it fell is over.
void TrailRender::OnEnable() {
  realFramesCount = nowFramesIndex = 0;
  aerobaticStauts = TrailStatus::AerobaticsEnd;
}
void TrailRender::OnDisable() {
  if (_line) _line->SetEnabled(false);
  if (lineMaterial) lineMaterial->Set("_Alpha", 0.5f);
}

void TrailRender::LateUpdate() {
  if (!_inited) return;
  FreshPoints();
  if (BattleManager::IsMoviePlaying() || isAutoPilot || realFramesCount < framesCount) return _line->SetEnabled(false);
  if (!otherTRender) FindPartner();
  if (!_line->Enabled()) {
    _line->SetEnabled(true);
    curAlphaScale = alphaScaleVelocity = 0;
  }
  FreshColors();
  FreshSpeedPro();
  if (aerobaticStauts == TrailStatus::AerobaticsEnding) {
    aerobaticEndingUsedTime += Clock::Frame();
    if (aerobaticEndingUsedTime >= aerobaticEndingTime) aerobaticStauts = TrailStatus::AerobaticsEnd;
  }
  Lay();
}

void TrailRender::FreshPoints() {
  constexpr float kStep = TrailLength / (framesCount - 1);  // so the places reach back far enough in short frames, too
  const glm::vec3 now = PointTargets->Position();
  if (realFramesCount < framesCount) {
    framePositions[nowFramesIndex] = now;
    realFramesCount++;
    nowFramesIndex = std::min(nowFramesIndex + 1, framesCount - 1);
  } else if (glm::distance(now, framePositions[nowFramesIndex]) >= kStep) {
    nowFramesIndex = (nowFramesIndex + 1) % framesCount;
    framePositions[nowFramesIndex] = now;
  }
}

void TrailRender::FindPartner() {
  const auto place = PointTargets->Parent()->Find(trailType == TrailType::TL ? "TR" : "TL");
  if (place) otherTRender = place->GetInChildren<TrailRender>();
}

void TrailRender::FreshColors() {
  curAlphaScale = SmoothDamp(curAlphaScale, targetAlphaScale, alphaScaleVelocity, alphaScaleSmoothTime, Clock::Frame());
  const float flicker = 0.9f + 0.05f * static_cast<float>(std::sin(1000 * Clock::Game()));
  const auto grey = [&](float brightness, float alpha) {
    const float light = brightness * UIDataUtils::CX;
    return Color{light, light, light, alpha * curAlphaScale * flicker * UIDataUtils::CX};
  };
  _line->StartColor = grey(200, 100);
  _line->EndColor = grey(188, 150);
}

void TrailRender::FreshSpeedPro() {
  constexpr int kSteps = 10;
  const auto back = [&](int steps) { return framePositions[(nowFramesIndex - steps + framesCount) % framesCount]; };
  float length = 0;
  for (int i = 0; i < kSteps; i++) length += glm::distance(back(i), back(i + 1));
  constexpr float kMost = static_cast<float>(framesCount) / kSteps - 0.1f;
  speedPro = length > 0 ? std::min(TrailLength / length, kMost) : kMost;
}

// ---------------------------------------------------------------- where its points lie

void TrailRender::Lay() {
  auto& points = _line->Points;
  const int count = static_cast<int>(points.size());
  const auto camera = _isPlayer && CameraManager::Exist() ? CameraManager::Inst()->mainCamera : nullptr;
  if (!camera) {
    for (int i = 0; i < count; i++) points[i] = GetPos(i);
    return;
  }
  const glm::vec3 right = camera->Owner().Right();
  const float viewAngle = Angle(right, GetPos(count - 1) - framePositions[nowFramesIndex]);
  for (int i = 0; i < count; i++) points[i] = GetPosByIndex(i, right, viewAngle);
}

glm::vec3 TrailRender::GetPos(int index) const {
  if (index == 0) return PointTargets->Position();
  const float back = std::min(PointsOf(_isPlayer)[index] * speedPro, framesCount - 1.f);
  float place = static_cast<float>(nowFramesIndex) - back;
  if (place < -0.0001f) place += framesCount;
  const int before = static_cast<int>(place);
  return Lerp(framePositions[before % framesCount], framePositions[(before + 1) % framesCount],
              place - static_cast<float>(before));
}

float TrailRender::Bend() const {
  constexpr float kStrength = 3;
  if (aerobaticStauts == TrailStatus::AerobaticsEnd) return 0;
  if (aerobaticStauts == TrailStatus::InAerobatics) return kStrength;
  const float left = 1 - std::min(aerobaticEndingUsedTime / aerobaticEndingTime, 1.f);
  return kStrength * left * left;
}

glm::vec3 TrailRender::GetPosByIndex(int index, glm::vec3 right, float viewAngle) const {
  const glm::vec3 place = GetPos(index);
  if (!otherTRender) return place;
  const float pull = std::min(toCenterPro, PlayerPoints[index] / PlayerPoints[std::size(PlayerPoints) - 1] * curvePro);
  // In a roll the trail swings aside, as the player sees it.
  const float aside = std::sin(glm::radians(90 - viewAngle)) * Bend() * TrailLength * pull;
  return place + right * aside + pull * (otherTRender->GetPos(index) - place);
}
