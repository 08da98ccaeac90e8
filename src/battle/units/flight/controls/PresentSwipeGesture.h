#pragma once
#include "engine/input/SwipeRecognizer.h"

/// A swipe that starts a manoeuvre.
class PresentSwipeGesture : public DiscreteGesture {
 public:
  /// Where the finger came down, also for a further swipe of the same finger.
  glm::vec2 InitPosition{0};
  /// From its start, in pixels.
  glm::vec2 Move{0};
  /// In pixels a second.
  float Velocity = 0;
  SwipeDirection Direction = SwipeDirection::None;
  /// Right or left; straight up and down count as right.
  SwipeDirection SubHorizDirection = SwipeDirection::None;
  /// The last swipe was recognised while the finger was still down.
  bool HoldOn = false;
  /// How far it has turned aside, in degrees.
  float Deviation = 0;
};
