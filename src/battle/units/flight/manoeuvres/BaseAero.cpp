/*
 * Keeps the clock that the manoeuvres share: Begin sets the length, and each Pass moves on by a
 * frame but never past the end.
 */
#include "battle/units/flight/manoeuvres/BaseAero.h"

#include "battle/units/flight/FlyController.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"

void BaseAero::Init(FlyController& fly, AeroController& aero) {
  controller = &fly;
  aeroController = &aero;
}

void BaseAero::ResetEnd(bool) { controller->aerobaticLastStep = false; }

float BaseAero::Begin(float totalTime, float otherwise) {
  _passedTime = 0;
  // A positive length keeps Pass from dividing by 0.
  return _totalTime = totalTime > 0 ? totalTime : otherwise;
}

float BaseAero::Pass() {
  const float before = std::exchange(_passedTime, std::min(_passedTime + Clock::Frame(), _totalTime));
  // At 0.98 s of 1 s, a frame of 0.04 s passes 0.02 and leaves 0.02.
  _rest = Clock::Frame() - (_passedTime - before);
  return _passedTime / _totalTime;
}

void BaseAero::SendMsgEndingForTrail(AerobaticType type, float endingLeftTime) {
  Messenger::Broadcast("EndingAerobatic", type, endingLeftTime, MessengerMode::DontRequireListener);
}
