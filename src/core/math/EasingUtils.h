#pragma once

/// Moves a number from `start` to `end`. Other than `Ease` it goes on beyond both ends, "expo" never arrives quite, and
/// the elastic one swings faster.
class EasingUtils {
 public:
  enum class EaseType {
    easeInQuad,
    easeOutQuad,
    easeInOutQuad,
    easeInCubic,
    easeOutCubic,
    easeInOutCubic,
    easeInQuart,
    easeOutQuart,
    easeInOutQuart,
    easeInQuint,
    easeOutQuint,
    easeInOutQuint,
    easeInSine,
    easeOutSine,
    easeInOutSine,
    easeInExpo,
    easeOutExpo,
    easeInOutExpo,
    easeInCirc,
    easeOutCirc,
    easeInOutCirc,
    linear,
    spring,
    easeInBounce,
    easeOutBounce,
    easeInOutBounce,
    easeInBack,
    easeOutBack,
    easeInOutBack,
    easeInElastic,
    easeOutElastic,
    easeInOutElastic,
  };

  /// `value` is the part of the time that has passed. An unknown type is linear.
  static float Easing(float start, float end, float value, EaseType type);
  /// Each of them by its own name.
  using Function = float(float start, float end, float value);
  static Function easeInQuad, easeOutQuad, easeInOutQuad, easeInCubic, easeOutCubic, easeInOutCubic, easeInQuart,
      easeOutQuart, easeInOutQuart, easeInQuint, easeOutQuint, easeInOutQuint, easeInSine, easeOutSine, easeInOutSine,
      easeInExpo, easeOutExpo, easeInOutExpo, easeInCirc, easeOutCirc, easeInOutCirc, linear, spring, easeInBounce,
      easeOutBounce, easeInOutBounce, easeInBack, easeOutBack, easeInOutBack, easeInElastic, easeOutElastic,
      easeInOutElastic;
  /// Along the shorter arc between two angles.
  static float clerp(float start, float end, float value);
  /// Swings around 0, less and less.
  static float punch(float amplitude, float value);
};
