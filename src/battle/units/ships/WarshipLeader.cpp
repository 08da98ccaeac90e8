#include "battle/units/ships/WarshipLeader.h"

#include <algorithm>
#include <cmath>

#include "battle/flow/BattleContext.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

Ref<WarshipLeader> WarshipLeader::Create() { return &SceneObject::Create("WarshipLeader")->Add<WarshipLeader>(); }

void WarshipLeader::Awake() {
  Messenger::AddListener("RemoveWarshipFromGroup", this, &WarshipLeader::OnRemoveWarshipFromGroup);
}
void WarshipLeader::Start() { CallEvery(&WarshipLeader::UpdateRot, 10, 10); }

// ---------------------------------------------------------------- its way

void WarshipLeader::Update() {
  constexpr float kMoveSpeed = 30;
  Owner().SetPosition(Owner().Position() + Owner().Forward() * (kMoveSpeed * Clock::Frame()));
  if (Clock::Game() >= rotateFinishTime) return;
  Owner().SetRotation(RotateTowards(Owner().Rotation(), targetRot, curRotateSpeed * Clock::Frame()));
}

void WarshipLeader::UpdateRot() {
  constexpr float kSquareBound = 7000, kWanderRotSpeed = 1, kOutBoundRotSpeed = 30;
  const glm::vec3 place = Owner().Position();
  if (Clock::Game() > rotateFinishTime && BattleContext::Player) {
    const glm::vec3 way = BattleContext::PlayerPosition() - place;
    targetRot = LookRotation({way.x, 0, way.z});
    rotateFinishTime = Clock::Game() + 10;
  }
  const bool isOutside = std::abs(place.x) > kSquareBound || std::abs(place.z) > kSquareBound;
  curRotateSpeed = isOutside ? kOutBoundRotSpeed : kWanderRotSpeed;
  if (isOutside) rotateFinishTime = Clock::Game() + 30;
}

// ---------------------------------------------------------------- its ships

void WarshipLeader::AddWarship(const Ref<SceneObject>& warshipTrans) {
  if (warshipList.empty()) {
    Owner().SetPosition(warshipTrans->Position());
    Owner().SetRotation(warshipTrans->Rotation());
  } else {
    warshipTrans->SetRotation(Owner().Rotation());
  }
  warshipList.push_back(warshipTrans);
  warshipTrans->SetParent(&Owner(), true);
  ResetCenter();
}

void WarshipLeader::OnRemoveWarshipFromGroup(const Ref<SceneObject>& warshipTrans) {
  const bool wasHere = std::erase(warshipList, warshipTrans) > 0;
  if (wasHere && warshipTrans && warshipTrans->Parent() == &Owner()) warshipTrans->SetParent(nullptr, true);
  ResetCenter();
  if (warshipList.empty()) Destroy(&Owner());
}

void WarshipLeader::ResetCenter() {
  std::vector<std::pair<Ref<SceneObject>, glm::vec3>> places;
  glm::vec3 sum(0);
  for (const auto& ship : warshipList) {
    if (!ship) continue;
    places.emplace_back(ship, ship->Position());
    sum += ship->Position();
  }
  const float count = std::max(static_cast<float>(places.size()), 1.f);
  Owner().SetPosition({sum.x / count, 0, sum.z / count});
  for (const auto& [ship, place] : places) ship->SetPosition(place);
}
