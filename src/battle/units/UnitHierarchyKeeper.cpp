#include "battle/units/UnitHierarchyKeeper.h"

#include "battle/units/MissileTarget.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "net/realtime/GameRoomMgr.h"

namespace Tarn {

void UnitHierarchyKeeper::Validate() {
  if (!Root) Root = &Owner();
  if (!Model) Model = &Owner();
  if (!UnitManager) UnitManager = Get<::UnitManager>();
  if (!MissileTarget) MissileTarget = Get<::MissileTarget>();
}

Ref<SceneObject> UnitHierarchyKeeper::RootObj() const { return Root; }

void UnitHierarchyKeeper::BuildUnit(const DictionaryRef&, bool) { IsBuild = true; }
void UnitHierarchyKeeper::DestroyUnit() { IsBuild = false; }
void UnitHierarchyKeeper::ResetUnit() { Root->SetActive(false); }

void UnitHierarchyKeeper::DestroyOrHideObject() {
  const bool mayReturn = UnitManager && UnitManager->Action && UnitManager->Action->LifeCount >= 1;
  if (mayReturn && GameRoomMgr::IsOnlineGame()) {
    Root->SetActive(false);
  } else {
    Destroy(Root);
  }
}

}  // namespace Tarn
