#include "battle/presentation/effects/staged/CGMissile.h"

#include <glm/common.hpp>

#include "battle/presentation/camera/LookAtCamera.h"
#include "engine/object/Clock.h"
#include "engine/render/Camera.h"

void CGMissile::Fire() { Run(Moving()); }

Routine CGMissile::Moving() {
  constexpr float kFastest = 700;
  for (float time = 0; time < disappearTime; time += Clock::Frame()) {
    speed = glm::mix(speed, kFastest, std::min(Clock::Frame(), 1.f));
    Owner().SetPosition(Owner().Position() + Owner().Forward() * speed * Clock::Frame());
    co_await NextFrame;
  }
  Owner().SetActive(false);
}

void CGMissile::Update() {
  if (redHead) LookAtCamera::Turn(*redHead, Camera::Main());
}
