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
  CallLater("FinishMove", 5);
  lastPosition = Owner().Position();
  this->attackerHashCode = attackerHashCode;
}

void DecoyOne::Update() {
  if (!move) return;
  passTime += Clock::Frame();
  const float ahead = std::max(initSpeed + passTime * Slowdown, 0.f);
  const glm::vec3 speed = initSpeedDir * ahead + glm::vec3(0, Fall * passTime, 0);
  Owner().SetPosition(Owner().Position() + speed * Clock::Frame());
  const glm::vec3 way = Owner().Position() - lastPosition;
  if (glm::dot(way, way) > 0.01f) Owner().SetRotation(LookRotation(way));
  lastPosition = Owner().Position();
}

int DecoyOne::AttackerHashCode() const { return attackerHashCode; }
void DecoyOne::SetAlpha(float tmpAlpha) {
  for (const auto& particles : particleSystemArr) particles->StartColor.a = tmpAlpha;
}

void DecoyOne::FinishMove() { Run(StartDestroy()); }
Routine DecoyOne::StartDestroy() {
  while (alpha >= 0) {
    alpha -= 0.5f * Clock::Frame();
    SetAlpha(alpha);
    co_await EndOfFrame;
  }
  co_await Seconds(1);
  move = false;
  ObjectPooling::GenericPoolManager<DecoyOne>::Inst()->DestroyPooled(this);
}
