#pragma once
#include <cstdint>

/// How a movement begins and ends: `In` begins gently, `Out` ends gently, `InOut` does both.
enum class Ease : uint8_t {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
  InBounce,
  OutBounce,
  InOutBounce,
};

/// How far the movement is when the part `t` of its time has passed: exactly 0 at 0, and 1 at 1.
float Eased(Ease ease, float t);
/// The bare equation, which goes on beyond both ends.
float EasedFreely(Ease ease, float t);
