#include "battle/presentation/camera/WatchFightCameraUtil.h"

#include "battle/presentation/camera/CameraManager.h"
#include "battle/units/MissileTarget.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/FrameShare.h"
#include "engine/input/Gestures.h"
#include "engine/object/Clock.h"
#include "engine/object/Ease.h"
#include "engine/object/Maths.h"

static constexpr float kTurn = 0.5f;                    // seconds until it faces the unit
static constexpr float kFlight = 1.5f, kSubFlight = 1;  // and then to its place: without a second unit, with one

/// The share of the remaining way that belongs to this frame. The goal may move meanwhile.
static float NextShare(float& passed, float duration, Ease ease) {
  const auto left = [&] { return 1 - Eased(ease, std::min(passed / duration, 1.f)); };
  const float before = left();
  passed += Clock::Frame();
  return before > 0 ? 1 - left() / before : 1;
}

void WatchFightCameraUtil::OnEnable() { Gestures::OnDrag += WhileEnabled(&WatchFightCameraUtil::OnFingerDrag); }

void WatchFightCameraUtil::Init(const Ref<UnitManager>& plane, const Ref<UnitManager>& subPlane, bool atOnce) {
  const bool isOther = plane != _plane, isFirst = plane && _isFirst;
  const bool jumps = isFirst || (atOnce && isOther && subPlane && _turned >= kTurn);
  if (isOther && plane) _turned = 0;
  _flown = 0;
  if (isFirst) _isFirst = false;
  _plane = plane;
  _subPlane = subPlane;
  _place.reset();
  if (jumps) Arrive();
  _orbit.Dragging = false;  // the new view comes first. And a finger that was lifted while he flew was not heard
}
void WatchFightCameraUtil::LookBack(glm::vec3 place) {
  Init(nullptr, nullptr);
  _turned = 0;
  _place = place;
}
bool WatchFightCameraUtil::HasArrived() const { return _flown >= (_subPlane ? kSubFlight : kFlight); }
void WatchFightCameraUtil::Pause(float seconds) {
  _pause = seconds;
  _isFirst = false;
}
void WatchFightCameraUtil::Begin() {
  _pause = 0;
  _isFirst = true;
}

bool WatchFightCameraUtil::IsShown() const {
  const bool hasTarget = _place || (_plane && _plane->IsAlive());
  return hasTarget && CameraManager::Exist() && CameraManager::Inst()->IsCurCam(CameraType::WatchCam);
}
void WatchFightCameraUtil::OnFingerDrag(DragGesture& drag) {
  if (IsShown() && _turned >= kTurn) _orbit.Drag(drag, _euler, speedScale);
}

float WatchFightCameraUtil::DefaultDis() const {
  constexpr float kAir = 40, kGround = 200, kPlace = 230;
  if (_place) return kPlace;
  const auto& target = _plane->targetManager;
  return !target || target->targetType == Tarn::TargetType::Air ? kAir : kGround;
}
/// How far above its target the camera looks. Else the first unit would hide the second, or the ground the place where
/// somebody fell; over such a place the camera then rises above the roofs.
static constexpr float kAbove = 8, kRoofs = 70;

float WatchFightCameraUtil::DefaultHeight() const { return _place ? kRoofs : _subPlane ? kAbove : 0; }
glm::vec3 WatchFightCameraUtil::FocusPos() const {
  return (_place ? *_place : _plane->Owner().Position()) + glm::vec3(0, _height, 0);
}
glm::vec3 WatchFightCameraUtil::DefaultEuler() const {
  constexpr glm::vec3 kFromAhead{15, 150, 0};
  if (_place) return {kFromAhead.x, _euler.y, 0};
  if (_subPlane) return EulerOf(LookRotation(_subPlane->Owner().Position() - FocusPos()));
  return _plane->Owner().Euler() + kFromAhead;
}
glm::quat WatchFightCameraUtil::View() const { return Euler(_euler.x, _euler.y, 0); }

/// First the camera keeps its distance to the unit, and only turns to it. `Approach` goes on from there.
bool WatchFightCameraUtil::TurnToTarget() {
  if (_turned >= kTurn) return true;
  if (_turned <= 0) {
    _height = std::min(DefaultHeight(), kAbove);
    const glm::vec3 way = FocusPos() - Owner().Position();
    _euler = EulerOf(LookRotation(way));
    _orbit.Distance = glm::length(way);
  }
  const float share = NextShare(_turned, kTurn, Ease::OutCubic);
  Owner().SetRotation(Slerp(Owner().Rotation(), View(), share));
  return false;
}

void WatchFightCameraUtil::Approach() {
  if (_orbit.Dragging) {
    _orbit.GoTo(std::max(_orbit.Distance, DefaultDis()));
    _flown = 0;
    return;
  }
  const float share =
      _subPlane ? NextShare(_flown, kSubFlight, Ease::InOutSine) : NextShare(_flown, kFlight, Ease::OutCubic);
  _height = Lerp(_height, DefaultHeight(), share);
  // A pilot who flees weaves: he turns to and fro from frame to frame. The view would tremble with him.
  const float turn = _subPlane ? share : std::min(share, FrameShare(0.1f));
  const glm::vec3 wanted = DefaultEuler();
  for (const int axis : {0, 1}) _euler[axis] = LerpAngle(_euler[axis], wanted[axis], turn);
  _orbit.GoTo(std::max(DefaultDis(), Lerp(_orbit.Distance, DefaultDis(), share)));
}
void WatchFightCameraUtil::Arrive() {
  _turned = kTurn;
  _flown = kFlight;
  _height = DefaultHeight();
  _euler = DefaultEuler();
  _orbit.Distance = DefaultDis();
}

void WatchFightCameraUtil::LateUpdate() {
  if (!IsShown() || Clock::Frame() <= 0) return;
  if (_pause > 0) {
    _pause -= Clock::Frame();
    return;
  }
  if (_subPlane && !_subPlane->IsAlive()) {
    _subPlane = nullptr;
    _flown = 0;
  }
  if (TurnToTarget()) {
    Approach();
    Owner().SetRotation(View());
  }
  const float wanted = _orbit.Distance;
  glm::vec3 place = _orbit.Place(FocusPos(), View());
  // A ridge hides the unit from afar, and others may follow. So the camera doesn't fly past them, but is there at once.
  if (_orbit.Distance < wanted && wanted > DefaultDis()) {
    Arrive();
    Owner().SetRotation(View());
    place = _orbit.Place(FocusPos(), View());
  }
  Owner().SetPosition(place);
}
