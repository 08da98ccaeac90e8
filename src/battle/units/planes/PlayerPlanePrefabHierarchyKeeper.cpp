#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"

#include <algorithm>

#include "battle/presentation/effects/RudderAnimation.h"
#include "core/data/RegexPools.h"
#include "engine/physics/PhysicsBody.h"
#include "engine/render/Renderer.h"
#include "engine/type/Log.h"

namespace {

const Pattern WheelName("\\w*LZ$", Pattern::AnyCase);

bool IsRudder(const SceneObject& part) {
  return std::ranges::any_of(
      std::initializer_list<const Pattern*>{&RegexPools::SpoilerRegex, &RegexPools::WingQRegex, &RegexPools::WingMRegex,
                                            &RegexPools::TailHRegex, &RegexPools::TailVRegex},
      [&](const Pattern* pattern) { return pattern->Matches(part.Name); });
}

void AddRudders(SceneObject& part) {
  if (!part.ActiveSelf()) return;
  if (part.Get<Renderer>() && IsRudder(part) && !part.Get<RudderAnimation>()) part.Add<RudderAnimation>();
  for (const auto& child : part.Children()) AddRudders(*child);
}

}  // namespace

void PlayerPlanePrefabHierarchyKeeper::Validate() {
  PlanePrefabHierarchyKeeper::Validate();
  SceneObject& model = Owner();
  CannonGun = model.Find("CannonGun");
  if (!CannonGun) Log::Error(model.Name + " 机炮发射点有问题");
  Rigidbody = Get<PhysicsBody>();
  if (Rigidbody) {
    Rigidbody->IsKinematic = false;
    Rigidbody->FreezeRotation = true;
  } else {
    Log::Error(model.Name + " 没有刚体");
  }
  CannonGun2 = model.Find("CannonGun2");

  auto wheels = model.Children();
  std::erase_if(wheels, [](const auto& child) { return !WheelName.Matches(child->Name); });
  if (wheels.size() == 1) {
    Wheel = wheels.front();
  } else {
    Log::Error(model.Name + " 轮子有问题");
  }
  AddRudders(model);
}
