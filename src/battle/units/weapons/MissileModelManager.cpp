#include "battle/units/weapons/MissileModelManager.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"

void MissileModelManager::SetMissileModel(int weaponId) {
  _currentMissileName = CfgDataCollection::Get<PlaneMiscCfgData>()->GetWeaponId2Name(weaponId).value_or("");
  for (const auto& model : MissileModels) model->SetActive(model->Name == _currentMissileName);
}
void MissileModelManager::SetMissileModelVisible(bool visible) {
  for (const auto& model : MissileModels) {
    if (model->Name == _currentMissileName) return model->SetActive(visible);
  }
}
