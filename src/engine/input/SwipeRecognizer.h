#pragma once
#include "engine/input/DiscreteRecognizer.h"

enum class SwipeDirection : uint8_t {
  None = 0,
  Right = 1,
  Left = 2,
  Up = 4,
  Down = 8,
  UpperLeft = 16,
  UpperRight = 32,
  LowerRight = 64,
  LowerLeft = 128,
  All = 255,
};

/// The nearest of the eight. Exactly between two, it is the one that comes first counter-clockwise from the right.
SwipeDirection DirectionOf(glm::vec2 movement);

/// A finger that was drawn over the screen and lifted.
class SwipeGesture : public DiscreteGesture {
 public:
  /// Right, left, up or down, whichever is nearest.
  SwipeDirection Direction = SwipeDirection::None;
  /// From its start to its end, in pixels a second.
  float Velocity = 0;
};

/// Calls `OnSwip` with a `SwipeGesture`.
class SwipeRecognizer : public DiscreteRecognizer<SwipeGesture> {
 public:
  /// In centimetres.
  float MinDistance = 1;
  /// In seconds: a slower finger drags something. 0 is no limit.
  float MaxDuration = 0;

  std::string GetDefaultEventMessageName() const override;

 protected:
  void OnBegin(SwipeGesture& gesture, const FingerList& touches) override;
  RecognitionState OnRecognize(SwipeGesture& gesture, const FingerList& touches) override;
};
