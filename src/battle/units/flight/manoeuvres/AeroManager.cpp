/*
 * Forwards Prepare and Update to the manoeuvre that the controller's aerobaticType names at that
 * moment.
 */
#include "battle/units/flight/manoeuvres/AeroManager.h"

#include "battle/units/flight/FlyController.h"

void AeroManager::Init(FlyController& controller, AeroController& aero) {
  _controller = &controller;
  horizRoll.Init(controller, aero);
  flipFlop.Init(controller, aero);
  climbout.Init(controller, aero);
}

BaseAero& AeroManager::Current() {
  switch (_controller->aerobaticType) {
    case AerobaticType::Climbout:
      return climbout;
    case AerobaticType::FlipFlop:
      return flipFlop;
    default:
      return horizRoll;
  }
}

void AeroManager::Prepare() {
  // All three are ended, since aerobaticType already names the next one. It has to come before
  // Prepare: afterwards, it would zero the slide speed of a new roll.
  if (_controller->aerobaticLastStep) {  // the last one is still ending
    horizRoll.ResetEnd(false);
    flipFlop.ResetEnd(false);
    climbout.ResetEnd(false);
  }
  Current().Prepare();
}

void AeroManager::Update() { Current().Update(); }
