#pragma once
#include "battle/units/flight/WingBalance.h"

class FlyController;

/// Levels the wings of the player's plane when he lets go. The tilt of the model in a turn is another matter: see
/// `FlySystem`.
class BalanceSystem {
 public:
  void Init(FlyController& controller) { _controller = &controller; }
  /// One frame; the input is how far he steers.
  void KeepBalance(glm::vec2 input);

 private:
  FlyController* _controller = nullptr;
  WingBalance _balance;
  bool _findBalance = false;
  double _begin = 0;    // game time when it began to level
  float _maxSpeed = 0;  // degrees a second
};
