#include "battle/presentation/effects/staged/CGPlane.h"

#include "battle/presentation/effects/staged/CGMissile.h"
#include "engine/input/Input.h"

void CGPlane::MissileFire() {
  if (missileTrace) missileTrace->Fire();
}
void CGPlane::Update() {
  if (Input::KeyDown(Key::F)) MissileFire();
}
