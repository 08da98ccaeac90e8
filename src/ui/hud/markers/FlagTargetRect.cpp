#include "ui/hud/markers/FlagTargetRect.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlag.h"
#include "battle/flow/BattleManager.h"
#include "battle/units/flags/FlagHierarchyKeeper.h"
#include "core/content/SpriteCache.h"
#include "engine/ui/graphics/Image.h"

void FlagTargetRect::InitTarget(const Ref<FlagHierarchyKeeper>& keeper) {
  _flagHierarchyKeeper = keeper;
  const Camp camp = keeper->BattleFlag->camp;
  Owner().Name = "FlagTargetRect(" + std::to_string(static_cast<int>(camp)) + ")";
  IconBg->Sprite = SpriteCache::Get(BattleContext::IsPlayerTeamate(camp) ? "Radar_Teammate_2" : "Radar_Enemy_2");
  IconBg->SetNativeSize();
}

void FlagTargetRect::LateUpdate() {
  const auto top = _flagHierarchyKeeper ? _flagHierarchyKeeper->FlagTop : nullptr;
  if (!top || BattleManager::IsGameOver() || BattleManager::IsMoviePlaying()) return Park();
  const BattleFlagStatus status = _flagHierarchyKeeper->BattleFlag->flagStatus;
  SetVisiable(status != BattleFlagStatus::Moving);
  if (!_visiable) return Park();
  Icon->Sprite = SpriteCache::Get(status == BattleFlagStatus::Idle ? "Icon_Area_Flag" : "Icon_Base_Flag");
  PlaceOver(top->Position());
}
