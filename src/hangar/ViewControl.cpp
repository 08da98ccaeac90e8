#include "hangar/ViewControl.h"

#include "battle/units/flight/FrameShare.h"
#include "core/math/MathUtil.h"
#include "engine/input/Gestures.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/type/Log.h"
#include "engine/ui/controls/Pointers.h"
#include "hangar/CameraCloseUp.h"
#include "hangar/Han.h"
#include "hangar/WideView.h"

static bool IsOverInterface() {
  // The fingers that the mouse wheel plays press nothing.
  return std::ranges::any_of(Input::Touches(),
                             [](const Touch& touch) { return !touch.OfWheel && Pointers::IsOverInterface(touch.Id); });
}

void ViewControl::Start() {
  if (vStatus == ViewStatus::Normal) SetViewStatus(vStatus);
  const auto camera = Owner().Get<Camera>();
  if (!camera) return Log::Error("没有找到相机组件!");
  camera->FieldOfView = WideView(48);
}
void ViewControl::OnEnable() { Gestures::OnDrag += WhileEnabled(&ViewControl::OnDrag); }
void ViewControl::OnDisable() { _isDragging = false; }

// ---------------------------------------------------------------- poses

void ViewControl::Focus(bool forward) { SetViewStatus(forward ? ViewStatus::Focusing : ViewStatus::Backing); }
void ViewControl::FocusSpecialPosAndEuler(float distance, glm::vec3 euler) {
  SetViewStatus(ViewStatus::Focusing);
  _target = {distance, euler};
}
void ViewControl::ResetToFocusedPosAndRotImmediatly() {
  _target = {focusDistance, focusEuler};
  Place(_target);
  SetViewStatus(ViewStatus::Focused);
}

void ViewControl::SetViewStatus(ViewStatus status) {
  vStatus = status;
  _enterStateTime = Clock::Game();
  if (status == ViewStatus::Normal || status == ViewStatus::Backing) _target = {initDistance, initEuler};
  if (status == ViewStatus::Focusing) _target = {focusDistance, focusEuler};
  if (status == ViewStatus::Focused) {
    const glm::vec3 angles = EulerOf(Owner().Rotation());
    _x = angles.y;
    _y = angles.x;
  }
  if (!cameraOribitParams.target || !orbitCamera) return;
  _start = {glm::distance(orbitCamera->Position(), cameraOribitParams.target->Position()),
            EulerOf(orbitCamera->LocalRotation())};
  if (_start.Euler.y > 180) _start.Euler.y -= 360;
}

void ViewControl::Place(const Pose& pose) {
  if (!cameraOribitParams.target || !orbitCamera) return;
  const glm::quat rotation = Euler(pose.Euler);
  orbitCamera->SetRotation(rotation);
  orbitCamera->SetPosition(cameraOribitParams.target->Position() + rotation * glm::vec3(0, 0, -pose.Distance));
}

float ViewControl::TweenToDest(float seconds) {
  const float passed = static_cast<float>(Clock::Game() - _enterStateTime);
  const float way = tweenToDestCurve.At(std::clamp(passed / seconds, 0.f, 1.f));
  Place({Lerp(_start.Distance, _target.Distance, way), Lerp(_start.Euler, _target.Euler, way)});
  return way;
}

void ViewControl::LateUpdate() {
  if (!cameraOribitParams.target) {
    if (!CameraCloseUp::Exist() || !CameraCloseUp::Inst()->focusPlane || !Han::Exist()) return;
    cameraOribitParams.target = Han::Inst()->Stand;
    Place({initDistance, initEuler});
    return SetViewStatus(ViewStatus::Normal);
  }
  switch (vStatus) {
    case ViewStatus::Normal:
      TweenToDest(enterFocusTweenSustain);
      break;
    case ViewStatus::Focusing:
      if (TweenToDest(enterFocusTweenSustain) >= 1) SetViewStatus(ViewStatus::Focused);
      break;
    case ViewStatus::Focused:
      if (activeTouchScheme3 == TouchScheme::TouchScheme1) {
        ReadTouches();
      } else if (!_isDragging) {
        HandleTouchInput(false, {0, 0});
      }
      _y = MathUtil::ClampAngle(_y, cameraOribitParams.yMinLimit, cameraOribitParams.yMaxLimit);
      Place({_target.Distance, {_y, _x, 0}});
      break;
    case ViewStatus::Backing:
      if (TweenToDest(exitFocusTweenSustain) >= 1) SetViewStatus(ViewStatus::Normal);
      break;
  }
}

// ---------------------------------------------------------------- the player's finger

void ViewControl::OnDrag(const DragGesture& drag) {
  if (drag.Phase == GesturePhase::Ended) _isDragging = false;
  if (activeTouchScheme3 != TouchScheme::TouchScheme2 || vStatus != ViewStatus::Focused || IsOverInterface()) return;
  if (drag.Phase == GesturePhase::Started) _isDragging = true;
  if (drag.Phase != GesturePhase::Updated || !_isDragging) return;
  const glm::vec2 share = drag.Movement / glm::vec2(Screen::Width(), Screen::Height());
  HandleTouchInput(true, share * 360.f * glm::vec2(cameraOribitParams.xSpeedScale, cameraOribitParams.ySpeedScale));
}

void ViewControl::ReadTouches() {
  const auto& touches = Input::Touches();
  auto finger = std::ranges::find(touches, _finger, &Touch::Id);
  if (finger == touches.end()) {
    finger = std::ranges::find_if(touches, [](const Touch& touch) {
      return touch.Phase == TouchPhase::Began && !Pointers::IsOverInterface(touch.Id);
    });
  }
  const bool touched = finger != touches.end();
  _finger = touched ? finger->Id : -1;
  const glm::vec2 speed(cameraOribitParams.xSpeed, cameraOribitParams.ySpeed);
  HandleTouchInput(touched, touched ? finger->Movement * speed / 60.f : glm::vec2(0));
}

void ViewControl::HandleTouchInput(bool touched, glm::vec2 movement) {
  constexpr int kSamples = 10;      // that the mean goes back
  constexpr int kSame = 5;          // so often the same: the finger rests, or moves evenly
  constexpr float kSlowing = 0.1f;  // in a sixtieth of a second
  constexpr float kStill = 0.01f;
  const float sixtieths = Clock::Frame() * 60;
  if (sixtieths <= 0) return;
  if (touched) {
    const glm::vec2 delta = movement / sixtieths, change = glm::abs(delta - _lastDelta);
    _sameDeltas = std::max(change.x, change.y) < 1e-4f ? _sameDeltas + 1 : 0;
    _lastDelta = delta;
    if (_sameDeltas < kSame) {
      const float before = static_cast<float>(std::min(_samples++, kSamples - 1));
      _smoothDelta = (before * _smoothDelta + delta) / (before + 1);
    } else {
      _samples = 0;
      _smoothDelta = delta;
    }
  } else {
    _samples = 0;
    _smoothDelta *= 1 - FrameShare(kSlowing);
    for (const int axis : {0, 1})
      movement[axis] = std::abs(_smoothDelta[axis]) > kStill ? _smoothDelta[axis] * sixtieths : 0;
  }
  _x += movement.x;
  _y -= movement.y;
}
