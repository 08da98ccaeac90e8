#include "ui/hud/markers/MissileRadar.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/audio/UnitsAudioHelper.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/content/Loader.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "ui/hud/markers/Arrow.h"
#include "ui/hud/markers/MissileWarning.h"

void MissileRadar::Construct() {
  constexpr int kAtFirst = 5;
  _template = Loader::MissileArrowRadarLoader();
  for (int i = 0; i < kAtFirst; i++) _availableMissileArrows.push_back(Create());
}

Ref<MissileArrow> MissileRadar::Create() { return Instantiate(_template, &Owner()); }

/// In battles with many players, missiles without a target only count if they come nearly straight at the player.
void MissileRadar::Start() {
  const GameMode mode = BattleContext::GameMode;
  if (mode == GameMode::REALTIME_VER_4V4 || GameModeHelper::IsActMode(mode)) warningAngle = 20;
}

void MissileRadar::LateUpdate() {
  const auto& player = BattleContext::PlayerUnitManager;
  if (BattleManager::IsGameOver() || BattleManager::IsMoviePlaying() || !player || !player->IsAlive() ||
      !player->Keeper) {
    for (const auto& [missile, arrow] : _missileArrows) arrow->Park();
    return;
  }
  const auto model = player->Keeper->Model;
  for (const auto& missile : BattleContext::GetMissileList()) {
    const auto found = _missileArrows.find(missile.Id());
    if (!IsThreat(*missile, model->Position())) {
      if (found == _missileArrows.end()) continue;
      Free(found->second);
      _missileArrows.erase(found);
      continue;
    }
    if (found == _missileArrows.end()) {
      if (_availableMissileArrows.empty()) _availableMissileArrows.push_back(Create());
      const auto arrow = _availableMissileArrows.front();
      _availableMissileArrows.pop_front();
      arrow->Src = player->Keeper->Root;
      arrow->Target = &missile->Owner();
      _missileArrows[missile.Id()] = arrow;
    }
    const glm::vec3 way = missile->Owner().Position() - model->Position();
    MissileWaring(glm::dot(way, way));
  }
  std::erase_if(_missileArrows, [&](const auto& entry) {
    const bool isGone = !entry.second->UpdateArror();
    if (isGone) Free(entry.second);
    return isGone;
  });
}

void MissileRadar::Free(const Ref<MissileArrow>& arrow) {
  arrow->Park();
  _availableMissileArrows.push_back(arrow);
}

bool MissileRadar::IsThreat(const MissileTrace& missile, glm::vec3 player) const {
  constexpr float kNear = 3000;
  const auto& unit = BattleContext::PlayerUnitManager;
  if (missile.TargetUnitManager) return missile.TargetUnitManager == unit;
  if (!missile.Attacker || missile.Attacker == unit || missile.Attacker->Camp == unit->Camp) return false;
  const glm::vec3 way = player - missile.Owner().Position();
  return glm::length(way) < kNear && Angle(missile.Owner().Forward(), way) < warningAngle;
}

void MissileRadar::MissileWaring(float sqrDistance) {
  if (Clock::Game() - _lastAlertTime <= _lastAlertIntevalTime) return;
  _lastAlertTime = Clock::Game();
  _lastAlertIntevalTime = glm::clamp(sqrDistance * 0.000001f, 0.1f, 1.f);
  UnitsAudioHelper::PlayeUIClip("MissileIncomming");
  if (MissileWarning) MissileWarning->ShowWarning(_lastAlertIntevalTime);
}
