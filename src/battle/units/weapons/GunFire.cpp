#include "battle/units/weapons/GunFire.h"

#include "engine/object/Random.h"

void GunFire::Awake() { euler = Owner().LocalEuler(); }
void GunFire::Update() {
  Owner().SetLocalScale(glm::vec3(2 * Random::Range(0.5f, 1.5f)));
  Owner().SetLocalEuler({euler.x, euler.y, Random::Range(0, 90)});
}
