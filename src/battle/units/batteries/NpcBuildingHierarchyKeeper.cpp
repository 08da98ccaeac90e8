/*
 * Joins a building unit to the building that the landscape already shows. The position id, which
 * arrives as UnitFlag, selects both the object created under the unit and the facility that
 * carries the effect. BuildUnit resets that effect and gives the camp to its cover; DestroyUnit
 * plays the destruction, or shows the building sunk if it was not built here.
 */
#include "battle/units/batteries/NpcBuildingHierarchyKeeper.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/effects/hits/BuildingEffect.h"
#include "battle/presentation/environment/BuildingCoverController.h"
#include "battle/units/FacilityRefMgr.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/bases/BaseGuardBattleUnitCfgData.h"
#include "core/SceneExtensions.h"
#include "core/content/Loader.h"
#include "net/realtime/CloudMsgKey.h"

namespace Tarn {
namespace {

// Other building types give null, and then no object is created for them.
const char* TemplateOf(int buildingType) {
  switch (buildingType) {
    case BaseGuardBattleUnitCfgData::Building_Tower:
      return "Building_Tower";
    case BaseGuardBattleUnitCfgData::Building_Radar:
      return "Building_Radar";
    case BaseGuardBattleUnitCfgData::Building_Chimney:
      return "Building_Chimney";
    default:
      return nullptr;
  }
}

}  // namespace

void NpcBuildingHierarchyKeeper::BuildUnit(const DictionaryRef& parameters, bool revive) {
  const int positionId = parameters->Get<int>(CloudMsgKey::UnitFlag);
  const char* const source = TemplateOf(
      CfgDataCollection::Get<BaseGuardBattleUnitCfgData>()->GetBuildingType(BattleContext::TerrainName(), positionId));
  // Created once; a later build finds ModelObject set and only puts it back in place.
  if (!ModelObject && source) {
    ModelObject = Instantiate(Loader::GameEctPrefabLoader(source), Ref<SceneObject>(&Owner()));
  }
  if (ModelObject) {
    ModelObject->Name = "Collider";
    ModelObject->SetLocalPosition({0, 0, 0});
    ModelObject->SetLocalRotation({1, 0, 0, 0});
  }
  if (!buildingEffect) buildingEffect = FindBuildingEffect(positionId);
  if (buildingEffect) buildingEffect->Reset();
  UnitHierarchyKeeper::BuildUnit(parameters, revive);
  // The cover is optional: without an effect, or without this component beside it, no camp is set.
  const auto cover = buildingEffect ? buildingEffect->Get<BuildingCoverController>() : nullptr;
  if (cover) cover->SetCamp(UnitManager->Camp);
}

/// The effect of the building that the landscape shows there.
Ref<BuildingEffect> NpcBuildingHierarchyKeeper::FindBuildingEffect(int positionId) {
  // Null if there is no facility manager, no facility at this position or no object on it, so
  // callers test the result. The effect is added to the object on first use and found there
  // afterwards.
  const auto* const facility = FacilityRefMgr::Exist() ? FacilityRefMgr::Inst()->FindFacility(positionId) : nullptr;
  return facility && facility->obj ? &GetOrAddComponent<BuildingEffect>(*facility->obj) : nullptr;
}

void NpcBuildingHierarchyKeeper::DestroyUnit() {
  if (IsBuild) {
    DestroyOrHideObject();
    if (buildingEffect) buildingEffect->DoDestroyEffect();
  } else {
    // No build parameters are at hand here, so the position is read from the unit itself.
    Root->SetActive(false);
    // It fell before the player came, or came back.
    buildingEffect = FindBuildingEffect(UnitManager->UnitFlag);
    if (buildingEffect) buildingEffect->ShowSunk();
  }
  UnitHierarchyKeeper::DestroyUnit();
}

}  // namespace Tarn
