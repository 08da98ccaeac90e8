#pragma once

/// Moves a number from `start` to `end`. Unlike `Ease` it goes on beyond both ends, "expo" never quite arrives, and the
/// elastic one swings faster.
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
  /// The same easings, each as a function of its own.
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
