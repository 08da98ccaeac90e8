#include "hangar/PlanePendantMgr.h"

#include "app/content/Loader.h"
#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "core/events/Messenger.h"
#include "engine/type/Log.h"

void PlanePendantMgr::Awake() { Messenger::AddListener("SwitchMissileInMenu", this, &PlanePendantMgr::SetMissile); }
void PlanePendantMgr::OnDestroy() {
  Messenger::RemoveListener("SwitchMissileInMenu", this, &PlanePendantMgr::SetMissile);
}

void PlanePendantMgr::SetMissile(int weaponId) {
  const auto weapon = CfgDataCollection::GetWeaponAttrCfgData()->GetWeaponAttr(weaponId);
  if (!CurrentPlaneId || !weapon) return;
  auto& pairs = weapon->WType == WeaponType::Missile ? _missiles : _missileGrs;
  Pair& pair = pairs[weaponId];
  if (pair.empty()) pair = CreatePair(weaponId);
  for (const auto& [id, missiles] : pairs) {
    for (const auto& missile : missiles) missile->SetActive(false);
  }
  if (!pair.empty()) Keeper->SetMissile(weaponId, pair);
}

PlanePendantMgr::Pair PlanePendantMgr::CreatePair(int weaponId) const {
  const auto table = CfgDataCollection::GetPlaneMiscCfgData();
  const std::string name = table->GetWeaponId2Name(weaponId).value_or("");
  const auto source = Loader::MissilePrefabLoader(table->GetMissilePrefabPathWithPlaneName(CurrentPlaneId, name));
  if (source) return {Instantiate(source), Instantiate(source)};
  Log::Error("The missile " + name + " has no template.");
  return {};
}
