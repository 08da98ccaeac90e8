/*
 * Moves a dropped flare and fades it out. StartMove resets the state and starts the flight; Update
 * then adds up the time, from which speed, fall and alpha are worked out, until Fade returns the
 * flare to its pool.
 */
#include "battle/units/weapons/DecoyOne.h"

#include <algorithm>

#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/render/effects/ParticleSystem.h"

namespace {

// In units a second, each second.
constexpr float Slowdown = -10;
constexpr float Fall = -9.8f;

constexpr float BurnTime = 5;

}  // namespace

void DecoyOne::StartMove(int attackerHashCode, int, glm::vec3 initSpeedVec) {
  if (particleSystemArr.empty()) particleSystemArr = Owner().GetAllInChildren<ParticleSystem>(true);
  alpha = 1;
  SetAlpha(1);
  Owner().SetRotation(LookRotation(initSpeedVec));
  initSpeed = glm::length(initSpeedVec);
  initSpeedDir = Normal(initSpeedVec);
  passTime = 0;
  move = true;
  lastPosition = Owner().Position();
  this->attackerHashCode = attackerHashCode;
}

void DecoyOne::Update() {
  if (!move) return;
  passTime += Clock::Frame();
  // Speed ahead never turns negative: from 40 it reaches 0 after 4 seconds, and from then on the
  // flare only falls.
  const float ahead = std::max(initSpeed + passTime * Slowdown, 0.f);
  const glm::vec3 speed = initSpeedDir * ahead + glm::vec3(0, Fall * passTime, 0);
  Owner().SetPosition(Owner().Position() + speed * Clock::Frame());
  const glm::vec3 way = Owner().Position() - lastPosition;
  // After a step of 0.1 units or less the flare keeps its rotation, as so short a way gives no
  // reliable direction.
  if (glm::dot(way, way) > 0.01f) Owner().SetRotation(LookRotation(way));
  lastPosition = Owner().Position();
  Fade();
}

void DecoyOne::Fade() {
  if (passTime < BurnTime) return;
  // Alpha is 0.5 at 6 seconds and 0 at 7.
  if (alpha >= 0) SetAlpha(alpha = 1 - (passTime - BurnTime) * 0.5f);
  if (passTime < BurnTime + 3) return;
  move = false;
  ObjectPooling::GenericPoolManager<DecoyOne>::Inst()->DestroyPooled(this);
}

int DecoyOne::AttackerHashCode() const { return attackerHashCode; }
void DecoyOne::SetAlpha(float tmpAlpha) {
  for (const auto& particles : particleSystemArr) particles->StartColor.a = tmpAlpha;
}
