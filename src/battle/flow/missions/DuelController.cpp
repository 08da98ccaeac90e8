#include "battle/flow/missions/DuelController.h"

#include "battle/flow/BattleContext.h"
#include "battle/presentation/BattleUIAgent.h"
#include "config/CfgDataCollection.h"
#include "config/modes/DuelModeCfgData.h"
#include "core/events/Messenger.h"
#include "text/LocalizeUtils.h"

void DuelController::AddListener() {
  Messenger::AddListener("ApplyResult", this, &DuelController::OnApplyResult);
  Messenger::AddListener("Surrender", this, &DuelController::Surrender);
}

void DuelController::MissionStart() {
  duelData = CfgDataCollection::Get<DuelModeCfgData>()->GetDuelData(BattleContext::MissionIndex);
  if (!Exists(duelData)) return;
  TimedMissionController::MissionStart();
  Record<BattleStatus_Offline>()->planes.push_back(CurrentPlane());
  scoreData.enemyPlane = duelData->NpcPlane;
  CreatePlayer();
  CallLater(&DuelController::CreateNPC, 3);
  StartClock(duelData->GameTime);
  BattleUIAgent::Inst()->UpdateScore_Duel(0, 0);
  BattleUIAgent::Inst()->UpdateKillCount_Duel(0);
}

void DuelController::CreateNPC() {
  CreateNpc({.aiID = duelData->AiID,
             .unitId = duelData->NpcPlane,
             .position = BirthPlace(3500) + Aside(),
             .alias = LocalizeUtils::GetEnemyPlaneName(duelData->NpcPlane)});
}
void DuelController::CreatePlayerPlane() { CreatePlayer(); }

void DuelController::OnApplyResult(int attacker, int destroyed) {
  if (!isFighting) return;
  if (BattleContext::IsCurrentPlayer(destroyed)) {
    scoreData.killedTimes += 1;
    ReturnPlayer(&DuelController::CreatePlayerPlane);
  } else {
    scoreData.enemyKilledTimes += 1;
    CallLater(&DuelController::CreateNPC, 3);
  }
  if (BattleContext::IsCurrentPlayer(attacker)) {
    scoreData.kills += 1;
    ShowKillExp(duelData->AiID);
    CountKill(duelData->AiID);
    BattleUIAgent::Inst()->UpdateKillCount_Duel(scoreData.kills);
  } else if (BattleContext::IsCurrentPlayer(destroyed)) {
    scoreData.enemyKills += 1;
  }
  CallLater(&DuelController::RefreshScore, 0.1f);
}
void DuelController::RefreshScore() {
  BattleUIAgent::Inst()->UpdateScore_Duel(scoreData.enemyKilledTimes, scoreData.killedTimes);
}

void DuelController::ShowTime(float time) { BattleUIAgent::Inst()->UpdateTime_Duel(time); }
void DuelController::OnTimeOut() {
  Finish(scoreData.killedTimes < scoreData.enemyKilledTimes ? GameResult::Win : GameResult::Lose);
}
