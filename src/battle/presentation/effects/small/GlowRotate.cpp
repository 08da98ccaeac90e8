#include "battle/presentation/effects/small/GlowRotate.h"

#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

void GlowRotate::Start() {
  if (!isClockwise) speed = -speed;
}
void GlowRotate::Update() { Owner().SetLocalRotation(Owner().LocalRotation() * Euler(0, 0, speed * Clock::Frame())); }
