#include "hangar/PlanePendantMgr.h"

#include "battle/units/planes/PlanePrefabHierarchyKeeper.h"
#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/StandingPlane.h"

void PlanePendantMgr::Awake() { Messenger::AddListener("SwitchMissileInMenu", this, &PlanePendantMgr::SetMissile); }

void PlanePendantMgr::SetMissile(int weaponId) {
  const auto weapon = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(weaponId);
  if (!CurrentPlaneId || !weapon) return;
  auto& pairs = weapon->WType == WeaponType::Missile ? _missiles : _missileGrs;
  Pair& pair = pairs[weaponId];
  if (pair.empty()) pair = StandingPlane::CreateMissiles(CurrentPlaneId, weaponId);
  for (const auto& [id, missiles] : pairs) {
    for (const auto& missile : missiles) missile->SetActive(false);
  }
  if (!pair.empty()) Keeper->SetMissile(weaponId, pair);
}
