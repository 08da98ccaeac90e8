/*
 * Turns the part of a time that has passed into a number on the way from start to end. Easing
 * chooses the rule: spring and the elastic in-out curve are worked out here, and the other curves
 * come from a table indexed by the type's number. The functions named after the types only forward
 * to it, while clerp and punch stand on their own. No state is kept between calls.
 */
#include "core/math/EasingUtils.h"

#include "engine/object/Ease.h"
#include "engine/object/Maths.h"

constexpr float kTurn = 2 * 3.14159265f;
constexpr float kPeriod = 0.3f;  // of a swing

/// In the order of the types. Types that have a rule of their own below don't use their entry.
static constexpr Ease kEases[] = {
    Ease::InQuad,     Ease::OutQuad,      Ease::InOutQuad,  Ease::InCubic, Ease::OutCubic,  Ease::InOutCubic,
    Ease::InQuart,    Ease::OutQuart,     Ease::InOutQuart, Ease::InQuint, Ease::OutQuint,  Ease::InOutQuint,
    Ease::InSine,     Ease::OutSine,      Ease::InOutSine,  Ease::InExpo,  Ease::OutExpo,   Ease::InOutExpo,
    Ease::InCirc,     Ease::OutCirc,      Ease::InOutCirc,  Ease::Linear,  Ease::Linear,    Ease::InBounce,
    Ease::OutBounce,  Ease::InOutBounce,  Ease::InBack,     Ease::OutBack, Ease::InOutBack, Ease::InElastic,
    Ease::OutElastic, Ease::InOutElastic,
};

// Reaches exactly 0 and 1 at its ends and overshoots between them: at t = 0.5 the swing is about
// 0.157, which gives (0.157 + 0.5) * 1.6, or 1.05.
static float Spring(float t) {
  // Beyond 1 the power below would have a negative base and give NaN.
  t = std::clamp(t, 0.0f, 1.0f);
  const float swing = std::sin(kTurn / 2 * t * (0.2f + 2.5f * t * t * t)) * std::pow(1 - t, 2.2f);
  return (swing + t) * (1 + 1.2f * (1 - t));
}

// The halves meet in the middle: at u = 0 the swing is -0.5, and both branches give 0.5.
static float InOutElastic(float t) {
  const float u = 2 * t - 1;
  const float swing = 0.5f * std::exp2(-10 * std::abs(u)) * std::sin((u - kPeriod / 4) * kTurn / kPeriod);
  return u < 0 ? -swing : 1 + swing;
}

float EasingUtils::Easing(float start, float end, float value, EaseType type) {
  const float change = end - start;
  const auto number = static_cast<size_t>(type);
  // This relies on the three elastic types being the last ones of the enum.
  const bool elastic = type >= EaseType::easeInElastic && number < std::size(kEases);
  // The swing has not quite died down at the ends, where InOutElastic is still about 0.00024 off,
  // so they are set exactly.
  if (elastic && (value == 0 || value == 1)) return start + change * value;
  if (type == EaseType::spring) return start + change * Spring(value);
  if (type == EaseType::easeInOutElastic) return start + change * InOutElastic(value);
  // Has to come before the table is read; a negative type turns into a huge number and lands here
  // too.
  if (type == EaseType::linear || number >= std::size(kEases)) return Lerp(start, end, value);
  return start + change * EasedFreely(kEases[number], value);
}

// One name serves as both the function and the enum value, so the two must be spelled alike.
#define BY_NAME(name) \
  float EasingUtils::name(float start, float end, float value) { return Easing(start, end, value, EaseType::name); }
BY_NAME(easeInQuad)
BY_NAME(easeOutQuad)
BY_NAME(easeInOutQuad)
BY_NAME(easeInCubic)
BY_NAME(easeOutCubic)
BY_NAME(easeInOutCubic)
BY_NAME(easeInQuart)
BY_NAME(easeOutQuart)
BY_NAME(easeInOutQuart)
BY_NAME(easeInQuint)
BY_NAME(easeOutQuint)
BY_NAME(easeInOutQuint)
BY_NAME(easeInSine)
BY_NAME(easeOutSine)
BY_NAME(easeInOutSine)
BY_NAME(easeInExpo)
BY_NAME(easeOutExpo)
BY_NAME(easeInOutExpo)
BY_NAME(easeInCirc)
BY_NAME(easeOutCirc)
BY_NAME(easeInOutCirc)
BY_NAME(linear)
BY_NAME(spring)
BY_NAME(easeInBounce)
BY_NAME(easeOutBounce)
BY_NAME(easeInOutBounce)
BY_NAME(easeInBack)
BY_NAME(easeOutBack)
BY_NAME(easeInOutBack)
BY_NAME(easeInElastic)
BY_NAME(easeOutElastic)
BY_NAME(easeInOutElastic)
#undef BY_NAME

float EasingUtils::clerp(float start, float end, float value) {
  // From 350 to 10 the change is -340, so the angle rises by 20 and ends at 370: the result is not
  // brought back into 0 to 360.
  const float change = end - start;
  if (change < -180) return start + (360 + change) * value;
  if (change > 180) return start - (360 - change) * value;
  return start + change * value;
}

float EasingUtils::punch(float amplitude, float value) {
  // At 1 the formula would still leave about 0.0008 of the amplitude.
  if (value == 0 || value == 1) return 0;
  return amplitude * std::exp2(-10 * value) * std::sin(value * kTurn / kPeriod);
}
