/*
 * Follows a battle from its start to its reward. StartBattle notes the time by the server's clock
 * and by the device's, and FinishBattle needs both to correct the record before it counts the
 * reward. An online battle gets its record and its result from the server's answer instead.
 */
#include "battle/flow/status/BattleStatusMgr.h"

#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleMode.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "core/time/TimeManager.h"
#include "engine/object/DeviceClock.h"
#include "profiles/goods/PremiumProfile.h"
#include "server/player/ProfileMgr.h"

using Tarn::TimeManager;

Ref<BattleStatus> BattleStatusMgr::BattleStatus;
DictionaryRef BattleStatusMgr::BattleResult;
static double begun;  // by the device's clock, which nobody sets

Ref<BattleStatus_Offline> BattleStatusMgr::MakeStatus(GameMode mode) {
  const char* const record = BattleMode::Of(mode).Record;
  return *record ? MakeObject(NeedType(record)).As<BattleStatus_Offline>() : nullptr;
}

void BattleStatusMgr::StartBattle() {
  const auto status = MakeStatus(BattleContext::GameMode);
  // Stored even if there is none, so that the record of the battle before does not remain.
  BattleStatus = status;
  if (!status) return;
  status->gameMode = BattleContext::GameMode;
  status->missionID = BattleContext::MissionIndex;
  status->startTime = TimeManager::InstAC()->ServerTimestamp();  // tools show battles without the game around them
  begun = DeviceClock::Now();
  status->premiumList = ProfileMgr::Get<PremiumProfile>()->GetAllActivePremium();
}

void BattleStatusMgr::FinishBattle() {
  const auto status = BattleStatus.As<BattleStatus_Offline>();
  if (!status) return;
  status->finishTime = TimeManager::Inst()->ServerTimestamp();
  status->gameTime = static_cast<int>(std::ceil(FightTimeMgr::Inst()->GameTime()));
  // Both times are whole seconds. If they are further apart than what has passed, the server's clock was set meanwhile.
  const double passed = std::ceil(DeviceClock::Now() - begun);
  // A start at 1000, a finish at 1100 and 40 seconds passed differ by 60, so the start moves to
  // 1060. A difference of 1 can come from rounding and is left alone.
  if (std::abs(status->finishTime - status->startTime - passed) > 1) status->startTime = status->finishTime - passed;
  // Has to follow the lines above, since the limits of time in the career are checked against
  // gameTime.
  BattleResult = BattleResultCalcSimulator::CalcBattleResult_Offline(status);
}

void BattleStatusMgr::HandleRealtimeResponse(const std::string& jsonContent) {
  BattleResult = BattleResultCalcSimulator::CalcBattleResult_Online(jsonContent, BattleStatus);
}
