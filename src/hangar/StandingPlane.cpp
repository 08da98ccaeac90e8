#include "hangar/StandingPlane.h"

#include "battle/units/planes/PlaneComponentInHan.h"
#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "core/content/Loader.h"
#include "engine/render/Renderer.h"
#include "profiles/planes/PlaneProfile.h"

Ref<PlayerPlanePrefabHierarchyKeeper> StandingPlane::Create(int planeId, const Ref<SceneObject>& place) {
  const auto table = CfgDataCollection::Get<PlaneMiscCfgData>();
  const std::string name = table->GetPlanePrefabName(planeId);
  auto source = Loader::PlayerPlanePrefabLoader(name);
  if (!source) {
    Log::Error(name + "Not Exist");
    source = Loader::PlayerPlanePrefabLoader(table->GetPlanePrefabName(PlaneProfile::BASE_PLANE));
  }
  const auto plane = Instantiate(source, place);
  plane->Name = name;
  for (const auto& part : plane->GetAllInChildren<Component>(true)) {
    part->SetEnabled(part.As<Renderer>() || part.As<PlaneComponentInHan>());
  }
  return plane->Get<PlayerPlanePrefabHierarchyKeeper>();
}

std::vector<Ref<SceneObject>> StandingPlane::CreateMissiles(int planeId, int weaponId) {
  const auto table = CfgDataCollection::Get<PlaneMiscCfgData>();
  const std::string name = table->GetWeaponId2Name(weaponId).value_or("");
  const auto source = Loader::MissilePrefabLoader(table->GetMissilePrefabPathWithPlaneName(planeId, name));
  if (source) return {Instantiate(source), Instantiate(source)};
  Log::Error("The missile " + name + " has no template.");
  return {};
}

void StandingPlane::ShowShadow(const Ref<Renderer>& shadow, int planeId) {
  constexpr float kMetres = 16;  // of the ground, in a plane's shadow picture
  static const auto ground = Mesh::Quad(kMetres, kMetres);
  const std::string picture = CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlaneShadowTexture(planeId);
  shadow->Mesh = ground;
  shadow->Values.Set("_MainTex", Loader::TextureLoader("shadow/sprites:" + picture));
}
