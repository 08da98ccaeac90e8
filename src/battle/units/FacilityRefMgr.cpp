#include "battle/units/FacilityRefMgr.h"

#include <algorithm>

#include "battle/flow/BattleContext.h"
#include "config/modes/GameModeHelper.h"
#include "core/LayerMgr.h"

void FacilityRefMgr::Start() {
  if (GameModeHelper::IsBaseDefenseBattle(BattleContext::GameMode)) return;
  for (const FacilityRef& item : items) {
    if (item.obj) item.obj->Layer = Tarn::LayerMgr::Layer_Terrain;
  }
}

const FacilityRef* FacilityRefMgr::FindFacility(int id) const {
  const auto found = std::ranges::find(items, id, &FacilityRef::id);
  return found == items.end() ? nullptr : &*found;
}
