#include "battle/flow/missions/WaveMissionController.h"

#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/units/UnitManager.h"

void WaveMissionController::MissionStart() {
  OfflineMissionController::MissionStart();
  Record<BattleStatus_Offline>()->planes.push_back(CurrentPlane());
  CreatePlayer();
  CallLater(&WaveMissionController::NextWave, FirstWaveWaitTime() + InfoTotalTime() + WaveStartDelayTime());
  FightTimeMgr::Inst()->Timing();
}

void WaveMissionController::NextWave() {
  if (!isFighting) return;
  if (currentWave >= MaxWave()) return MissionComplete();
  currentWave += 1;
  BeginWave();
}

void WaveMissionController::CreateAI() {
  CreateWave();
  CheckWaveCleared();  // the wave may be empty
}
void WaveMissionController::CreateWave() {
  int count = 0;
  for (const NPCWaveItem& item : GetNpcs()) {
    for (int i = 0; i < item.Amount; i++) {
      const bool isFourth = count++ == 3;  // the fourth plane comes from elsewhere
      CreateNpc({.aiID = item.AiID, .position = NpcPlace(isFourth)});
    }
  }
}

void WaveMissionController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  BaseMissionController::OnUnitDestroy(unit);
  if (!isFighting) return;
  if (unit->IsCurrentPlayer()) {
    Record<BattleStatus_Offline>()->pkc += 1;
    return MissionFailed();
  }
  if (const auto npc = unit->Action.As<AIPlaneAction>()) {
    ShowKillExp(npc->AiID);
    CountKill(npc->AiID);
  }
  CheckWaveCleared();
}

void WaveMissionController::MissionFailed() { ExitGame(); }
void WaveMissionController::ExitGame() { Finish(GameResult::Lose); }

void WaveMissionController::CheckWaveCleared() {
  if (isFighting && !BattleContext::IsPlayerEnemyExist()) OnWaveCleared();
}
void WaveMissionController::OnWaveCleared() {
  if (currentWave >= MaxWave()) return MissionComplete();
  AnnounceNextWave();
}
void WaveMissionController::AnnounceNextWave() {
  ShowWaveCompeleteInfo(currentWave, XpTotalTime() + WaveFixedWaitTime());
  CallLater(&WaveMissionController::NextWave, TimeBetweenWaves());
}
float WaveMissionController::TimeBetweenWaves() {
  return XpTotalTime() + WaveFixedWaitTime() + InfoTotalTime() + WaveStartDelayTime();
}
