#include "battle/flow/status/BattleStatusMgr.h"

#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleMode.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "core/time/TimeManager.h"
#include "profiles/goods/PremiumProfile.h"
#include "server/player/ProfileMgr.h"

using Tarn::TimeManager;

Ref<BattleStatus> BattleStatusMgr::BattleStatus;
DictionaryRef BattleStatusMgr::BattleResult;

Ref<BattleStatus_Offline> BattleStatusMgr::MakeStatus(GameMode mode) {
  const char* const record = BattleMode::Of(mode).Record;
  return *record ? MakeObject(NeedType(record)).As<BattleStatus_Offline>() : nullptr;
}

void BattleStatusMgr::StartBattle() {
  const auto status = MakeStatus(BattleContext::GameMode);
  BattleStatus = status;
  if (!status) return;
  status->gameMode = BattleContext::GameMode;
  status->missionID = BattleContext::MissionIndex;
  status->startTime = TimeManager::InstAC()->ServerTimestamp();  // tools show battles without the game around them
  status->premiumList = ProfileMgr::Get<PremiumProfile>()->GetAllActivePremium();
}

void BattleStatusMgr::FinishBattle() {
  const auto status = BattleStatus.As<BattleStatus_Offline>();
  if (!status) return;
  status->finishTime = TimeManager::Inst()->ServerTimestamp();
  status->gameTime = static_cast<int>(std::ceil(FightTimeMgr::Inst()->GameTime()));
  // The server's clock was put back meanwhile.
  if (status->startTime > status->finishTime) status->startTime = status->finishTime - status->gameTime;
  BattleResult = BattleResultCalcSimulator::CalcBattleResult_Offline(status);
}

void BattleStatusMgr::HandleRealtimeResponse(const std::string& jsonContent) {
  BattleResult = BattleResultCalcSimulator::CalcBattleResult_Online(jsonContent, BattleStatus);
}
