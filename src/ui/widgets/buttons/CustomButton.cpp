#include "ui/widgets/buttons/CustomButton.h"

#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AnimationCfgData.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/tween/Animate.h"
#include "engine/ui/controls/Pointers.h"

static const AnimationCfgData& Movement() { return *CfgDataCollection::Get<AnimationCfgData>(); }

void CustomButton::Awake() {
  Button::Awake();
  if (!tweenTarget) tweenTarget = &Owner();
}

bool CustomButton::IsBigButton() const {
  const Box* box = Box::Of(*tweenTarget);
  const glm::vec2 size = box ? box->Size() : glm::vec2(0);
  return std::max(size.x, size.y) >= 380;
}

void CustomButton::Scale(glm::vec3 scale, float seconds, const KeyCurve& curve) {
  _tween.Kill();
  const auto set = [o = &*tweenTarget](glm::vec3 v) { o->SetLocalScale(v); };
  _tween = Animate(tweenTarget, tweenTarget->LocalScale(), scale, seconds, set).Ease(curve);
  if (ignoreTimeScale) _tween.RealTime();
}

// ---------------------------------------------------------------- below the finger

void CustomButton::Press(PointerEvent& event) {
  if (!CanInteract() || _finger) return;
  _finger = event.Finger;
  _pressedAt = event.Position;
  _pressTime = Clock::Real();
  _isMoving = false;
  if (hasTween) Run(CheckTween());
  Button::Press(event);
}

Routine CustomButton::CheckTween() {
  if (clickDetermine) {
    const double press = _pressTime;
    if (ignoreTimeScale) {
      co_await RealSeconds(clickDetermineTime);
    } else {
      co_await Seconds(clickDetermineTime);
    }
    if (!_finger || _pressTime != press) co_return;
    const auto& touches = Input::Touches();
    const auto touch = std::ranges::find(touches, *_finger, &Touch::Id);
    _isMoving = touch != touches.end() && glm::distance(touch->Position, _pressedAt) >= clickDeterminePixel;
    if (_isMoving) co_return;
  }
  Scale(IsBigButton() ? Movement().ButtonDownScale_Big : Movement().ButtonDownScale, Movement().ButtonDownDuration,
        Movement().ButtonDownCurve);
}

/// Acts even when the button can no longer be used: it would stay small, and wait for a finger that has left.
void CustomButton::Release(PointerEvent& event) {
  if (_finger != event.Finger) return;
  _finger.reset();
  if (hasTween && (event.Moving || _isMoving)) {
    _tween.Kill();
  } else if (hasTween) {
    Scale(glm::vec3(1), Movement().ButtonUpDuration,
          IsBigButton() ? Movement().ButtonUpCurve_Big : Movement().ButtonUpCurve);
  }
  // The button has its full size until the tween's turn, so that a finger that lets go at its edge still hits it.
  if (hasTween) tweenTarget->SetLocalScale(glm::vec3(1));
  Button::Release(event);
}

void CustomButton::Click(PointerEvent& event) {
  if (event.OfKeys || Pointers::HeldFor(event.Finger) < clickExpireTime) Submit();
}
void CustomButton::Submit() {
  // If the tap closes the page, the button can't be used afterwards, but its sound still plays.
  const bool isTaken = CanInteract();
  Button::Submit();
  if (isTaken && Interactable) PlaySound();
}

// ---------------------------------------------------------------- sound

void CustomButton::PlaySound() {
  if (m_sound == CustomButtonClickSound::Default) PlayDefaultButtonSound();
}
void CustomButton::PlayDefaultButtonSound() { UnitsAudioHelper::PlayeUIClip("BtnClip01"); }
