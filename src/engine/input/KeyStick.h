#pragma once
#include "engine/input/PlayedFinger.h"

/// Moves the stick on the screen by `Input::Steering`. Its control has to have a graphic that takes touches.
class KeyStick : public PlayedFinger {
 public:
  /// So far from the middle the stick is at its end, in units.
  float Radius = 170;

  /// The finger always has this id: a stick that slept while the last one was cancelled finds its successor.
  static constexpr int FingerId = 100;
  /// The same for `Input::FeedTouch`.
  static constexpr int64_t Finger = -3;

  KeyStick() : PlayedFinger(Finger) {}

 protected:
  void Play() override;
  bool IsFirst() const override { return true; }

 private:
  int _delay = 0;  // frames that it still waits since it was covered
};
