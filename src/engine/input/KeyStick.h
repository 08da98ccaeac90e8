#pragma once
#include "engine/input/PlayedFinger.h"

/// Moves the stick on the screen by `Input::Steering`. Its control has to have a graphic that takes touches.
class KeyStick : public PlayedFinger {
 public:
  /// How far from the middle the stick is at its end, in units.
  float Radius = 170;

 protected:
  void Play() override;
};
