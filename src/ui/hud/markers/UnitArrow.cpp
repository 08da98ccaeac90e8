#include "ui/hud/markers/UnitArrow.h"

#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "config/modes/GameMode.h"
#include "core/content/SpriteCache.h"
#include "engine/ui/graphics/Image.h"

using Tarn::UnitType;

void UnitArrow::SetUpRadarArrow(const Ref<UnitManager>& playerUnit, const Ref<UnitManager>& targetUnit) {
  _targetUnit = targetUnit;
  Src = playerUnit->Model();
  Target = targetUnit->Root();
  const bool isMate = CampHelper::IsTeammate(playerUnit->Camp, targetUnit->Camp);
  ArrowImage->Sprite = SpriteCache::Get(isMate ? "Radar_Teammate" : "Radar_Enemy");

  DisableIcon();
  const bool isBaseDefense = BattleContext::GameMode == GameMode::REALTIME_ACT_BDB;
  switch (targetUnit->UnitType) {
    case UnitType::Plane:
      if (targetUnit->IsBoss()) SetUpIcon("Icon_Boss_Plane", false);
      break;
    case UnitType::CannonBattery:
      if (!isBaseDefense) SetUpIcon("Icon_Anti-aircraft_gun", isMate);
      break;
    case UnitType::MissileBattery:
      if (!isBaseDefense) SetUpIcon("Icon_Air_defense_missile", isMate);
      break;
    case UnitType::Building:
      SetUpIcon("Icon_Base", isMate);
      break;
    default:
      break;
  }
}

void UnitArrow::SetUpIcon(const char* icon, bool isMate) {
  WhatIconBg->Sprite = SpriteCache::Get(isMate ? "Radar_Teammate_2" : "Radar_Enemy_2");
  WhatIcon->Sprite = SpriteCache::Get(icon);
  if (!WhatIconBg->Owner().ActiveSelf()) WhatIconBg->Owner().SetActive(true);
}
void UnitArrow::DisableIcon() {
  if (WhatIconBg->Owner().ActiveSelf()) WhatIconBg->Owner().SetActive(false);
}

bool UnitArrow::UpdateArror() {
  if (!Arrow::UpdateArror()) return false;
  if (BattleContext::GameMode == GameMode::REALTIME_ACT_CFB && _targetUnit) {
    // A plane carries the flag of the other side.
    _targetUnit->CaptureFlag ? SetUpIcon("Icon_Flag", !BattleContext::IsPlayerTeamate(_targetUnit->Camp))
                             : DisableIcon();
  }
  if (WhatIconBg->Owner().ActiveSelf()) WhatIconBg->Owner().SetRotation({1, 0, 0, 0});  // upright
  return true;
}
