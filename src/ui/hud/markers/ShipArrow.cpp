#include "ui/hud/markers/ShipArrow.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/missions/NavalBattleController.h"
#include "battle/units/UnitManager.h"
#include "battle/units/ships/Warship.h"
#include "ui/hud/markers/Radar.h"

void ShipArrow::SetUpRadarArrow(const Ref<Warship>& warship) {
  _warship = warship;
  Target = &warship->Owner();
}
void ShipArrow::LateUpdate() {
  const bool isShown = Radar::NeedDisplayArrows() && NavalBattleController::IsCreatedEnemyNPC();
  if (!isShown || !_warship || !_warship->IsAlive) return Park();
  const auto& player = BattleContext::PlayerUnitManager;
  if (!Src) Src = player->Model();
  if (UpdateArror()) WhatIconBg->SetRotation({1, 0, 0, 0});  // upright
}
