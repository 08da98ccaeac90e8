/*
 * Holds one object for each kind of manoeuvre and passes the calls on to the current one; Init
 * must come first, as it sets the controller.
 */
#pragma once
#include "battle/units/flight/manoeuvres/AeroClimbout.h"
#include "battle/units/flight/manoeuvres/AeroFlipFlop.h"
#include "battle/units/flight/manoeuvres/AeroHorizRoll.h"

/// Runs the manoeuvre that the player has started.
class AeroManager {
 public:
  AeroHorizRoll horizRoll;
  AeroFlipFlop flipFlop;
  AeroClimbout climbout;

  void Init(FlyController& controller, AeroController& aero);
  void Prepare();
  void Update();

 private:
  BaseAero& Current();
  FlyController* _controller = nullptr;
};
