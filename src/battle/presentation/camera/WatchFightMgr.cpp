#include "battle/presentation/camera/WatchFightMgr.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/camera/CameraManager.h"
#include "battle/presentation/camera/WatchFightCameraUtil.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "battle/units/planes/PlaneHierarchyKeeper.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "ui/hud/HUDPage.h"

static constexpr float kPause = 1.2f;  // seconds in which the player sees his own end
static constexpr float kReselect = 2;  // until another unit takes the place of one that is gone

void WatchFightMgr::Construct() { _camera = Get<WatchFightCameraUtil>(); }
void WatchFightMgr::OnEnable() {
  Messenger::AddListener("MSG_SwitchWatchCamera", WhileEnabled(&WatchFightMgr::OnSwitchWatchCamera));
  Messenger::AddListener("UnitDestroy", WhileEnabled(&WatchFightMgr::OnUnitDestroy));
}

// ---------------------------------------------------------------- whom

/// The next living plane of that side after the one that was watched last, in the order of the battle's list.
Ref<UnitManager> WatchFightMgr::FindTarget(bool isTeammate) const {
  const int last = isTeammate ? _lastTeammate : _lastEnemy;
  Ref<UnitManager> first, next;
  bool passed = false;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (unit->UnitType != Tarn::UnitType::Plane || unit->IsMyself() || !unit->IsAlive()) continue;
    if (BattleContext::IsPlayerTeamate(unit->Camp) != isTeammate) continue;
    if (!first) first = unit;
    if (passed && !next) next = unit;
    if (unit->HashCode == last) passed = true;
  }
  return next ? next : first;
}
Ref<UnitManager> WatchFightMgr::GetTarget(bool isTeammate) {
  const auto next = FindTarget(isTeammate);
  if (next) (isTeammate ? _lastTeammate : _lastEnemy) = next->HashCode;
  return next;
}
bool WatchFightMgr::HasTarget() const {
  return FindTarget(false) && (GameModeHelper::IsNullCampMode(BattleContext::GameMode) || FindTarget(true));
}

bool WatchFightMgr::Watch(const Ref<UnitManager>& plane, const Ref<UnitManager>& subPlane, bool atOnce) {
  _plane = plane;
  _subPlane = subPlane;
  _hasPlane = bool(plane);
  _hasSubPlane = bool(subPlane);
  reSelectTime = 0;
  _camera->Init(plane, subPlane, atOnce);
  return bool(plane);
}

bool WatchFightMgr::Select(bool keepsPlane) {
  if (GameModeHelper::IsNullCampMode(BattleContext::GameMode)) {
    const auto enemy = GetTarget(false);
    return enemy && Watch(enemy, nullptr);
  }
  const bool stays = keepsPlane && _plane && _plane->IsAlive() && BattleContext::IsPlayerTeamate(_plane->Camp);
  const auto teammate = stays ? _plane : GetTarget(true), enemy = GetTarget(false);
  return teammate && enemy && Watch(teammate, enemy, !keepsPlane);
}

bool WatchFightMgr::OnSwitchWatchTarget(WatchFightMode mode) {
  if (!CameraManager::Inst()->IsCurCam(CameraType::WatchCam)) return false;
  if (Select(mode == WatchFightMode::Watch_Sub_Back)) return true;
  Messenger::Broadcast("MSG_No_Watch_Target", std::string("暂时没有其它可观战目标"),
                       MessengerMode::DontRequireListener);
  return false;
}

void WatchFightMgr::DetermineMove(const UnitManager& player, int lastAttackHashCode) {
  const GameMode mode = BattleContext::GameMode;
  const bool stays = mode != GameMode::DUEL && mode != GameMode::SCUFFLE && player.Action->LifeCount < 1;
  if (const auto hud = BattleUIAgent::Hud()) {
    hud->InLongTimeWatching = stays;
    hud->ResetBtnClickMask();
  }
  const auto killer = BattleContext::GetUnit(lastAttackHashCode);
  const bool seesTeam = stays && !GameModeHelper::IsNullCampMode(mode);
  const auto teammate = seesTeam ? GetTarget(true) : nullptr;
  const auto plane = teammate ? teammate : killer || !stays ? killer : GetTarget(false);
  const auto enemy = teammate ? GetTarget(false) : nullptr;
  if (!Watch(plane, enemy) || !plane->IsAlive()) _camera->LookBack(player.Owner().Position());
  // A plane that isn't there yet counts as missing, so that `Update` looks for one: the whole team may be waiting for
  // new planes.
  _hasPlane = _hasPlane || stays;
  _hasSubPlane = seesTeam;
}

// ---------------------------------------------------------------- when

/// Who returns counts as another one: the camera has to find him again.
void WatchFightMgr::Forget(const Ref<UnitManager>& unit) {
  if (unit == _subPlane) _subPlane = nullptr;
  if (unit != _plane) return;
  _plane = nullptr;
  // When two shoot each other down, both see where the other one fell.
  _camera->HasArrived() ? _camera->Init(nullptr, nullptr) : _camera->LookBack(unit->Owner().Position());
}

void WatchFightMgr::OnUnitDestroy(const Ref<UnitManager>& unit) {
  if (BattleManager::IsGameOver()) return;
  const auto hud = BattleUIAgent::Hud();
  // Online, a player without a plane goes on watching. Offline he only waits for his next plane.
  if (hud && BattleContext::IsOnlineMode() && !BattleContext::PlayerUnitManager) hud->InLongTimeWatching = true;
  Forget(unit);
  if (!unit->IsMyself() || !unit->Action) return;
  const bool hasLived = unit->Action->HasLived();  // or he has come back only to watch
  hasLived ? _camera->Pause(kPause) : _camera->Begin();
  DetermineMove(*unit, unit->Action->LastAttackHashCode);
  if (!hasLived && IsMissing()) reSelectTime = kReselect;  // the others may come only now
}
void WatchFightMgr::ManualExcuteWatching(int lastAttack) {
  Messenger::Broadcast("MSG_SwitchWatchCamera", MessengerMode::DontRequireListener);
  const auto player = BattleContext::PlayerUnitManager;
  if (player && player->Action) DetermineMove(*player, lastAttack);
}

void WatchFightMgr::OnSwitchWatchCamera() {
  _watching = true;
  if (BattleContext::GameMode == GameMode::TUTORIAL) return;
  if (const auto hud = BattleUIAgent::Hud()) hud->InWatching = true;
}

bool WatchFightMgr::IsMissing() const {
  const auto lives = [](const Ref<UnitManager>& unit) { return unit && unit->IsAlive(); };
  return (_hasPlane && !lives(_plane)) || (_hasSubPlane && !lives(_subPlane));
}
void WatchFightMgr::ShowFlames(const Ref<UnitManager>& plane) {
  if (plane == _burning) return;
  const auto show = [](const Ref<UnitManager>& unit, bool shown) {
    const auto keeper = unit && !unit->IsCurrentPlayer() ? unit->Keeper.As<Tarn::PlaneHierarchyKeeper>() : nullptr;
    if (keeper) keeper->DisplayCurrentPlaneEngineFlame(shown);
  };
  show(std::exchange(_burning, plane), false);
  show(plane, true);
}

void WatchFightMgr::Update() {
  if (!_watching) return;
  if (!CameraManager::Inst()->IsCurCam(CameraType::WatchCam)) {  // the player flies again
    _watching = false;
    Watch(nullptr, nullptr);
    ShowFlames(nullptr);
    if (const auto hud = BattleUIAgent::Hud()) hud->InWatching = false;
    return;
  }
  ShowFlames(_plane);
  if (const auto hud = BattleUIAgent::Hud()) hud->CanSwitchPlayer = HasTarget();
  if (!IsMissing()) return;
  reSelectTime += Clock::Frame();
  if (reSelectTime > kReselect) Select(true);
}
