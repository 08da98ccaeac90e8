#include "ui/hud/markers/FlagArrow.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlag.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flags/FlagHierarchyKeeper.h"
#include "core/content/SpriteCache.h"
#include "engine/ui/graphics/Image.h"
#include "ui/hud/markers/Radar.h"

void FlagArrow::SetUpRadarArrow(const Ref<FlagHierarchyKeeper>& flag) {
  _flagHierarchyKeeper = flag;
  Target = &flag->Owner();
  const bool isMate = BattleContext::IsPlayerTeamate(flag->BattleFlag->camp);
  ArrowImage->Sprite = SpriteCache::Get(isMate ? "Radar_Teammate" : "Radar_Enemy");
  WhatIconBg->Sprite = SpriteCache::Get(isMate ? "Radar_Teammate_2" : "Radar_Enemy_2");
}

void FlagArrow::LateUpdate() {
  const auto flag = _flagHierarchyKeeper ? _flagHierarchyKeeper->BattleFlag : nullptr;
  if (!Radar::NeedDisplayArrows() || !flag || flag->flagStatus == BattleFlagStatus::Moving) return Park();
  WhatIcon->Sprite = SpriteCache::Get(flag->flagStatus == BattleFlagStatus::Idle ? "Map_Area_Flag" : "Map_Base_Flag");
  const auto& player = BattleContext::PlayerUnitManager;
  if (!Src) Src = player->Model();
  if (UpdateArror()) WhatIconBg->Owner().SetRotation({1, 0, 0, 0});  // upright
}
