#pragma once
#include <optional>

#include "engine/input/Key.h"
#include "engine/input/PlayedFinger.h"

/// Draws a swipe over the free part of the screen when one of the keys goes down, or when the right stick is pushed.
class KeySwipe : public PlayedFinger {
 public:
  Key Left = Key::Q;
  Key Right = Key::E;
  Key Up = Key::R;
  Key Down = Key::V;

  void OnEnable() override;

 protected:
  void Play() override;
  bool IsWithinReach() const override;

 private:
  glm::vec2 ReadDirection();

  glm::vec2 _wanted{0};  // a direction that has to wait
  glm::vec2 _from{0}, _way{0};
  int _frames = 0;  // of the present swipe
  bool _stickIsOut = false;
};
