/*
 * Puts a battery's model under the unit's object and removes it at death. Validate finds the
 * barrel among the children, inactive ones too, and BuildUnit hands it to the model so that its
 * parts can follow.
 */
#include "battle/units/batteries/BatteryHierarchyKeeper.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/effects/hits/ExplosionManager.h"
#include "battle/units/batteries/BatteryModelHierarchyKeeper.h"
#include "battle/units/batteries/VirtualBarrel.h"
#include "config/modes/GameMode.h"
#include "core/content/Loader.h"

namespace Tarn {

void BatteryHierarchyKeeper::Validate() {
  UnitHierarchyKeeper::Validate();
  VirtualBarrel = Owner().GetInChildren<::VirtualBarrel>(true);
}

void BatteryHierarchyKeeper::BuildUnit(const DictionaryRef& parameters, bool revive) {
  // In this mode neither a model nor the base class's build step is wanted here.
  if (BattleContext::GameMode == GameMode::LABS_NAVAL_BATTLE) return;
  if (!ModelObj) ModelObj = Instantiate(Loader::GameEctPrefabLoader(ModelName()), Ref<SceneObject>(&Owner()));
  // A model that is already in place and connected is not set up a second time.
  if (ModelObj && Model != ModelObj) {
    ModelObj->Name = "Model";
    ModelObj->SetLocalPosition({0, 0, 0});
    ModelObj->SetLocalRotation({1, 0, 0, 0});
    Model = ModelObj;
    if (const auto keeper = ModelObj->Get<BatteryModelHierarchyKeeper>()) keeper->SetUp(VirtualBarrel);
  }
  UnitHierarchyKeeper::BuildUnit(parameters, revive);
}

void BatteryHierarchyKeeper::DestroyUnit() {
  // Only a battery that was built explodes; otherwise its object is just hidden.
  if (IsBuild) {
    if (Model) ExplosionManager::GroundUnitExplosion(Model->Position());
    DestroyOrHideObject();
  } else {
    Root->SetActive(false);
  }
  UnitHierarchyKeeper::DestroyUnit();
}

}  // namespace Tarn
