#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"

#include <algorithm>

#include "battle/presentation/effects/plane/RotateWing.h"
#include "battle/presentation/effects/plane/RudderAnimation.h"
#include "battle/presentation/effects/plane/TailpipeControl.h"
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

void AddMotions(SceneObject& part) {
  if (!part.ActiveSelf()) return;
  const std::string& name = part.Name;
  if (part.Get<Renderer>() && IsRudder(part) && !part.Get<RudderAnimation>()) part.Add<RudderAnimation>();
  if (name.ends_with("_SwingL") || name.ends_with("_SwingR")) part.Add<RotateWing>().isLeft = name.ends_with('L');
  if (name.ends_with("_NozzleL")) part.Add<TailpipeControl>().l1 = &part;
  if (name.ends_with("_NozzleR")) part.Add<TailpipeControl>().r1 = &part;
  for (const auto& child : part.Children()) AddMotions(*child);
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
  AddMotions(model);
}
