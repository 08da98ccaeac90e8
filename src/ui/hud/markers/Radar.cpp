#include "ui/hud/markers/Radar.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/units/UnitManager.h"
#include "config/modes/GameMode.h"
#include "core/content/Loader.h"
#include "core/time/TimeEx.h"
#include "ui/hud/markers/FlagArrow.h"
#include "ui/hud/markers/ShipArrow.h"
#include "ui/hud/markers/UnitArrow.h"

void Radar::Construct() {
  constexpr int kAtFirst = 5;
  _template = Loader::ArrowRadarLoader();
  for (int i = 0; i < kAtFirst; i++) _availableArrows.push_back(Create());
}

Ref<UnitArrow> Radar::Create() { return Instantiate(_template, &Owner()); }

bool Radar::NeedDisplayArrows() {
  const auto& player = BattleContext::PlayerUnitManager;
  return player && player->IsAlive() && !BattleManager::IsMoviePlaying() && !BattleManager::IsGameOver() &&
         !EnterAnimMgr::IsAnimPlaying() && !CameraManager::Inst()->IsCurCam(CameraType::WatchCam);
}

void Radar::RegisterFlag(const Ref<FlagHierarchyKeeper>& flag) {
  Instantiate(Loader::FlagArrowRadarLoader(), &Owner())->SetUpRadarArrow(flag);
}
void Radar::RegisterShip(const Ref<Warship>& warship) {
  Instantiate(Loader::ShipArrowRadarLoader(), &Owner())->SetUpRadarArrow(warship);
}

static bool IsShown(const UnitManager& unit) {
  const GameMode mode = BattleContext::GameMode;
  const bool isHidden = mode == GameMode::LABS_NAVAL_BATTLE ||
                        (mode == GameMode::REALTIME_ACT_BDB && BattleContext::IsPlayerTeamate(unit.Camp));
  return !unit.IsMyself() && !(unit.IsBattery() && isHidden);
}

void Radar::LateUpdate() {
  if (Tarn::TimeEx::IsPaused()) return;
  if (!NeedDisplayArrows()) {
    for (const auto& [unit, arrow] : _arrows) arrow->Park();
    return;
  }
  std::erase_if(_arrows, [&](const auto& entry) {
    const auto& [unit, arrow] = entry;
    if (BattleContext::GetUnit(unit) && arrow->Src) return false;
    arrow->Park();
    _availableArrows.push_back(arrow);
    return true;
  });
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!IsShown(*unit)) continue;
    auto& arrow = _arrows[unit->HashCode];
    if (!arrow) {
      if (_availableArrows.empty()) _availableArrows.push_back(Create());
      arrow = _availableArrows.back();
      _availableArrows.pop_back();
      arrow->SetUpRadarArrow(BattleContext::PlayerUnitManager, unit);
    }
    arrow->UpdateArror();
  }
}
