/*
 * Writes numbers into widgets. The rolling text keeps its goal in `_target` and the number on
 * screen in `_shown`: `Show` sets the goal, `Update` steps towards it, and `OnEnable` jumps to it.
 * The other bindings turn a number directly into a text, a colour or a set of lines.
 */
#include "ui/binding/UINumberBindings.h"

#include "engine/object/Clock.h"
#include "engine/tween/Animate.h"
#include "text/LocalNumbers.h"

namespace UIBinding {

// ---------------------------------------------------------------- a number that counts

KeyCurve UIRollTextBinding::Wobble() {
  return {{{0, 0, 0.2390434f, 0.2390434f},
           {0.2f, -0.4f, 1.000017f, 1.000017f},
           {0.27f, 0.25f, 2.048463f, 2.048463f},
           {0.38f, -0.2f, 1.409352f, 1.409352f},
           {0.5f, 0.2f, 2.300143f, 2.300143f},
           {0.65f, -0.1f, 0.5501582f, 0.5501582f},
           {0.85f, 0.1f, 0.1097313f, 0.1097313f},
           {1, 0, 1, 1}}};
}

// `_lastStep` and `_lastValue` both come from this clock, so changing `ignoreTimeScale` during a
// count would mix two time scales.
double UIRollTextBinding::Now() const { return ignoreTimeScale ? Clock::Real() : Clock::Game(); }

void UIRollTextBinding::Show(const Value& value) {
  if (!Target || value.IsNone()) return;
  _target = value.As<int>();
  // `_hasBegun` is set by the first `Update`, so with `ignoreFirst` any value that arrives before
  // it is written at once.
  if (isForbidden || (ignoreFirst && !_hasBegun)) {
    ApplyNewIntValue(_target);
  } else {
    PlayImageTween();
  }
  // Each new value restarts the second of single steps in `CalcStep`.
  _lastValue = Now();
}

/// After it was hidden it shows the last value, instead of counting on.
void UIRollTextBinding::OnEnable() {
  if (_target != _shown) ApplyNewIntValue(_target);
}

void UIRollTextBinding::Update() {
  constexpr double interval = 0.05;
  _hasBegun = true;
  // A speed of 2 halves the wait to 0.025 s; 0 counts as 1, which avoids a division by zero.
  if (_target == _shown || isForbidden || Now() - _lastStep <= (rollSpeed == 0 ? interval : interval / rollSpeed))
    return;
  _lastStep = Now();
  ApplyNewIntValue(_shown + CalcStep(_shown, _target));
}

/// One by one for a second; then by 1, 11, 111 and so on, which moves all digits.
int UIRollTextBinding::CalcStep(int from, int to) const {
  // Widened first, because the distance between two ints may not fit into an int.
  const int64_t way = std::abs(static_cast<int64_t>(to) - from);
  int64_t step = 1;
  // The step never exceeds the way left, so the count can't overshoot. With 250 to go it takes 111
  // twice, 11 twice and then 1 six times.
  if (Now() - _lastValue >= 1) {
    while (step * 10 + 1 <= way) step = step * 10 + 1;
  }
  return static_cast<int>(to > from ? step : -step);
}

void UIRollTextBinding::ApplyNewIntValue(int value) {
  if (!Target) return;
  _shown = value;
  if (!_localizedFormat) _localizedFormat = TextForm::LocalizeFormat(Format);
  Target->Content = LocalNumbers::Format(*_localizedFormat, value);
}

void UIRollTextBinding::PlayImageTween() {
  // The first call only sets the flag, so the wobble begins with the second.
  if (!std::exchange(_mayWobble, true) || !targetImg) return;
  KillTweens(targetImg);
  const auto scale = [image = targetImg](glm::vec3 value) { image->SetLocalScale(value); };
  // The curve begins and ends at 0, so the picture comes back to its size.
  Animate(targetImg, Owner().LocalScale(), glm::vec3(0), deformDuration, scale).Ease(deformEase).RealTime();
}

// ---------------------------------------------------------------- others

void UIWeaponAmountTextBinding::ApplyNewValue(double amount) {
  // With a `Max` of 99, 100 becomes "99+" and 99 stays "99".
  Target->Content = amount > Max  ? LocalNumbers::Format("{0:0}+", Max)
                    : amount <= 0 ? UnlimitedSymbol
                                  : LocalNumbers::Format("{0:0}", amount);
}

void ReputationColorBinding::ApplyNewValue(double value) {
  // The first threshold reached wins, so `Values` must run from high to low: with 100, 50 and 0, a
  // value of 60 takes place 1.
  const auto reached = std::ranges::find_if(Values, [&](float least) { return least <= value; });
  const auto place = static_cast<size_t>(reached - Values.begin());
  Target->Color = place < Colors.size() && reached != Values.end() ? Colors[place] : Color{1, 1, 1, 1};
}

void TechTreeLineBinding::ApplyNewValue(double value) {
  const int place = static_cast<int>(value);
  if (!linePrefab || _hasLines || place == 16) return;  // the last one leads nowhere
  // Set after the checks, so a 16 doesn't keep a later number from getting its lines.
  _hasLines = true;
  switch (place) {
    case 2:
    case 7:
    case 13:
      AddLine(-30, 200);
      AddLine(30, 200);
      break;
    case 5:
    case 10:
    case 14:
      AddLine(-30, 180);
      break;
    case 6:
    case 11:
    case 15:
      AddLine(30, 180);
      break;
    default:
      AddLine(0, 180);
  }
}

void TechTreeLineBinding::AddLine(float angle, float length) {
  const auto line = Instantiate(linePrefab, &Owner());
  line->SetLocalScale(glm::vec3(1));
  line->SetLocalEuler({0, 0, angle});
  line->SetSiblingIndex(0);  // behind the others
  Box& box = Box::Need(*line);
  box.AnchoredPosition = glm::vec2(0);
  box.SizeDelta = glm::vec2(10, length);
}

}  // namespace UIBinding
