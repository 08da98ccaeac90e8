#pragma once
#include "battle/units/flight/WingBalance.h"

enum class KeepBalanceState : uint8_t { None = 0, Prepare = 1, Running = 2 };

/// Levels the wings of any object by fixed numbers. What the player flies has `BalanceSystem`.
class PlayerBalanceKeeper {
 public:
  explicit PlayerBalanceKeeper(const Ref<SceneObject>& transform) : thisTransform(transform) {}

  /// One frame; the input is how far somebody steers it.
  void AutoKeepBalance(glm::vec2 currentAcceleration);

  KeepBalanceState kbState = KeepBalanceState::None;

 private:
  Ref<SceneObject> thisTransform;
  WingBalance _balance;
  double enterPrepareForBalanceTime = 0;  // game time
  float rotateSpeedToKeepBalance = 0;     // degrees a second
};
