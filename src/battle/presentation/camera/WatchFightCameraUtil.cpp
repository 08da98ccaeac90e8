#include "battle/presentation/camera/WatchFightCameraUtil.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/MissileTarget.h"
#include "battle/units/UnitManager.h"
#include "engine/input/Gestures.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

static constexpr float kTurn = 0.5f;  // seconds until it faces the unit

void WatchFightCameraUtil::OnEnable() { Gestures::OnDrag += {this, &WatchFightCameraUtil::OnFingerDrag}; }
void WatchFightCameraUtil::OnDisable() { Gestures::OnDrag -= {this, &WatchFightCameraUtil::OnFingerDrag}; }

void WatchFightCameraUtil::Init(const Ref<UnitManager>& plane, const Ref<UnitManager>& subPlane) {
  if (plane != _plane) _turned = 0;
  _flown = 0;
  _plane = plane;
  _subPlane = subPlane;
  _place.reset();
}
void WatchFightCameraUtil::LookBack(glm::vec3 place) {
  Init(nullptr, nullptr);
  _turned = 0;
  _place = place;
}
void WatchFightCameraUtil::Pause(float seconds) { _pause = seconds; }

bool WatchFightCameraUtil::IsShown() const {
  const bool hasTarget = _place || (_plane && _plane->IsAlive());
  return hasTarget && CameraManager::Exist() && CameraManager::Inst()->IsCurCam(CameraType::WatchCam);
}
void WatchFightCameraUtil::OnFingerDrag(DragGesture& drag) {
  if (IsShown() && _turned >= kTurn) _orbit.Drag(drag, _euler);
}

float WatchFightCameraUtil::DefaultDis() const {
  constexpr float kAir = 40, kGround = 200, kPlace = 120;
  if (_place) return kPlace;
  const auto& target = _plane->targetManager;
  return !target || target->targetType == Tarn::TargetType::Air ? kAir : kGround;
}
glm::vec3 WatchFightCameraUtil::FocusPos() const {
  constexpr glm::vec3 kAbove{0, 8, 0};  // or the first would hide the second, and the ground the place
  if (_place) return *_place + kAbove;
  return _plane->Owner().Position() + (_subPlane ? kAbove : glm::vec3(0));
}

/// On the spot. Then it goes on from where it is.
bool WatchFightCameraUtil::TurnToTarget() {
  if (_turned >= kTurn) return true;
  const glm::vec3 way = FocusPos() - Owner().Position();
  const float left = kTurn - _turned;
  _turned += Clock::Frame();
  Owner().SetRotation(Slerp(Owner().Rotation(), LookRotation(way), std::min(Clock::Frame() / left, 1.f)));
  _euler = EulerOf(LookRotation(way));
  _distance = glm::length(way);
  _eulerVelocity = glm::vec3(0);
  _distanceVelocity = 0;
  return false;
}

void WatchFightCameraUtil::Approach() {
  constexpr glm::vec3 kFromAhead{15, 150, 0};
  // Softly at first; once it is there, it stays there.
  _flown = _orbit.Dragging ? 0 : _flown + Clock::Frame();
  const float softness = 0.5f * std::clamp(2 - _flown, 0.f, 1.f);
  const glm::vec3 wanted = _place      ? glm::vec3(kFromAhead.x, _euler.y, 0)
                           : _subPlane ? EulerOf(LookRotation(_subPlane->Owner().Position() - FocusPos()))
                                       : _plane->Owner().Euler() + kFromAhead;
  for (const int axis : {0, 1}) {
    if (_orbit.Dragging) break;
    _euler[axis] = SmoothDampAngle(_euler[axis], wanted[axis], _eulerVelocity[axis], softness, Clock::Frame());
  }
  _distance = SmoothDamp(_distance, DefaultDis(), _distanceVelocity, softness, Clock::Frame());
}

void WatchFightCameraUtil::LateUpdate() {
  if (!IsShown() || Clock::Frame() <= 0) return;
  if (_pause > 0) {
    _pause -= Clock::Frame();
    return;
  }
  if (_subPlane && !_subPlane->IsAlive()) _subPlane = nullptr;
  if (!TurnToTarget()) return;
  Approach();
  const glm::quat turn = Euler(_euler.x, _euler.y, 0);
  Owner().SetRotation(turn);
  Owner().SetPosition(FocusPos() + OrbitControl::BeforeObstacles(FocusPos(), turn * glm::vec3(0, 0, -_distance)));
}
