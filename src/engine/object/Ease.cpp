#include "engine/object/Ease.h"

namespace {

constexpr float kPi = 3.14159265f;

/// The `In` of each family. `Out` and `InOut` mirror it; in `InOut` back swings further, and elastic slower.
using Way = float (*)(float t, bool inOut);
constexpr Way kWays[] = {
    [](float t, bool) { return 1 - std::cos(t * kPi / 2); },
    [](float t, bool) { return t * t; },
    [](float t, bool) { return t * t * t; },
    [](float t, bool) { return t * t * t * t; },
    [](float t, bool) { return t * t * t * t * t; },
    [](float t, bool) { return std::exp2(10 * (t - 1)); },
    [](float t, bool) { return 1 - std::sqrt(1 - t * t); },
    [](float t, bool inOut) {  // back
      const float overshoot = 1.70158f * (inOut ? 1.525f : 1);
      return t * t * ((overshoot + 1) * t - overshoot);
    },
    [](float t, bool inOut) {  // elastic
      const float period = 0.3f * (inOut ? 1.5f : 1);
      return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * kPi / period);
    },
    [](float t, bool) {  // bounce: four parabolas, the last one first
      const float u = (1 - t) * 2.75f;
      const auto parabola = [u](float middle, float height) {
        const float x = (u - middle) / 2.75f;
        return 1 - (7.5625f * x * x + height);
      };
      return u < 1      ? parabola(0, 0)
             : u < 2    ? parabola(1.5f, 0.75f)
             : u < 2.5f ? parabola(2.25f, 0.9375f)
                        : parabola(2.625f, 0.984375f);
    },
};

}  // namespace

float Eased(Ease ease, float t) { return t <= 0 ? 0 : t >= 1 ? 1 : EasedFreely(ease, t); }

float EasedFreely(Ease ease, float t) {
  if (ease == Ease::Linear || ease > Ease::InOutBounce) return t;  // templates may have any number
  const int number = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
  const Way in = kWays[number / 3];
  switch (number % 3) {
    case 0:
      return in(t, false);
    case 1:
      return 1 - in(1 - t, false);
    default:
      return t < 0.5f ? in(2 * t, true) / 2 : 1 - in(2 - 2 * t, true) / 2;
  }
}
