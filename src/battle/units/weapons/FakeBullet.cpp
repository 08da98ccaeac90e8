#include "battle/units/weapons/FakeBullet.h"

void FakeBullet::Spawn(int, glm::vec3, glm::vec3) { NotBuilt("FakeBullet.Spawn"); }
