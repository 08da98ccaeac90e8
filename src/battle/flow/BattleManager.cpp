#include "battle/flow/BattleManager.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleMode.h"
#include "battle/flow/FightConsumeMgr.h"
#include "battle/flow/FightCtrlTaskDetector.h"
#include "battle/flow/FightCtrlTaskReportor.h"
#include "battle/flow/FightFinishPageController.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitActionBase.h"
#include "battle/units/UnitManager.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "battle/units/planes/PlaneHierarchyKeeper.h"
#include "config/modes/GameMode.h"
#include "core/SGData.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/render/Screen.h"
#include "net/realtime/GameRoomMgr.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/calls/Reports.h"
#include "server/player/ProfileMgr.h"
#include "ui/progression/PopPage_PlaneUnlock.h"

using Tarn::DataScope;
using Tarn::SGData;
using TarnGUI::PopPage_PlaneUnlock;

bool BattleManager::IsGameOver() { return Exist() && Inst()->IsFinished; }
bool BattleManager::IsMoviePlaying() { return Exist() && Inst()->IsInMovie; }
void BattleManager::SetOverPageReady(bool overPageReady) { OverPageReady = overPageReady; }

void BattleManager::Construct() {
  Screen::StayOn(true);  // playing with a controller doesn't keep it on
  BattleStatusMgr::StartBattle();
  FightConsumeMgr::Clear();
}
void BattleManager::Release() {
  Screen::StayOn(false);
  PostGameResult();
  BattleContext::ClearWhenLeaveBattlefield();
  FightCtrlTaskReportor::Report();
  FightConsumeMgr::Clear();
}

void BattleManager::OnEnable() { Messenger::AddListener("UnitDestroy", WhileEnabled(&BattleManager::OnUnitDestroy)); }
void BattleManager::OnUnitDestroy(const Ref<UnitManager>& unit) {
  if (!unit->IsCurrentPlayer()) return;
  ProfileMgr::Get<WeaponProfile>()->VerifyActiveWeapon();
  const UnitActionBase& plane = *unit->Action;
  const bool hasCrashed = plane.LastAttackHashCode == 0 && plane.HasLived() && !plane.HasGivenUp();
  if (hasCrashed && !IsFinished && TextManager::Exist()) TextManager::Inst()->ShowCrash();
}

// ---------------------------------------------------------------- the beginning

void BattleManager::Start() { Run(BeginWhenLoaded()); }
Routine BattleManager::BeginWhenLoaded() {
  co_await Until([] { return GameRoomMgr::Inst()->FinishLoadBattlefield; });
  // In battles with a server, `BattlefieldMgr` adds the controller.
  if (!BattleContext::IsOnlineMode()) Owner().Add(BattleMode::Of(BattleContext::GameMode).Controller);
  IsFinished = false;
  FlightAcceleration::setNeutralVector();
  Owner().Add<FightCtrlTaskDetector>();
}

// ---------------------------------------------------------------- the end

void BattleManager::FinishBattle_Offline() {
  FightTimeMgr::Inst()->StopTiming();
  PopPage_PlaneUnlock::TakeSnapshot();  // before the experience counts, which may unlock planes
  BattleStatusMgr::FinishBattle();
  const auto status = BattleStatusMgr::BattleStatus.As<BattleStatus_Offline>();
  if (status) Reports::Keep("HandleOfflineGameResult", {Json::Write(status->ExportStatus())}, true);
  FinishGame();
}

void BattleManager::FinishBattle_Online(const std::string& battleStatusJsonContent, bool isEarlyExit) {
  if (isEarlyExit && BattleContext::GameMode != GameMode::REALTIME_ACT_SC) {
    IsFinished = true;
    Messenger::Broadcast("GameOver");
    Tarn::Utils::LoadToHangar();
    return;
  }
  PopPage_PlaneUnlock::TakeSnapshot();
  BattleStatusMgr::HandleRealtimeResponse(battleStatusJsonContent);
  SGData::Put("Mark_WaitServerResponse", true, DataScope::Game);
  FinishGame();
}

void BattleManager::FinishGame() {
  IsFinished = true;
  StopAllFlySound();
  Messenger::Broadcast("GameOver");
  FightFinishPageController::Inst()->FinishGame();
}

void BattleManager::PostGameResult() { Reports::Send(); }

void BattleManager::StopAllFlySound() {
  for (const auto& keeper : FindAll<Tarn::PlaneHierarchyKeeper>()) keeper->StopFlySound();
}
