#include "battle/presentation/effects/small/SimpleSpin.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void SimpleSpin::Update() {
  const float seconds = ignoreTimeScale ? Clock::UnscaledFrame() : Clock::Frame();
  Owner().SetLocalRotation(Owner().LocalRotation() * Euler(spinAxis * speed * seconds));
}
