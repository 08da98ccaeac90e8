#include "battle/flow/missions/LevelRaceController.h"

#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/missions/NpcBirthPointMgr.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/races/LevelRaceCfgData.h"
#include "profiles/planes/LevelRacePlaneProfile.h"
#include "profiles/records/LevelRaceProfile.h"
#include "server/player/ProfileMgr.h"

static int ChosenPlane(int slot) {
  return ProfileMgr::Get<LevelRacePlaneProfile>()->GetChoosePlane(BattleContext::LevelRaceType, slot);
}

void LevelRaceController::MissionStart() {
  const LevelRaceType race = BattleContext::LevelRaceType;
  raceData = CfgDataCollection::Get<LevelRaceCfgData>()->GetLevelRaceData(race, BattleContext::MissionIndex);
  if (!Exists(raceData)) return;
  TimedMissionController::MissionStart();
  const auto status = Record<BattleStatus_LevelRace>();
  status->raceType = race;
  for (int slot = 0; slot < MaxPlaneCount; slot++) status->planes.push_back(ChosenPlane(slot));
  CreatePlayerPlane();
  CallLater(&LevelRaceController::CreateNPC, FirstWaveWaitTime() + InfoTotalTime() + WaveStartDelayTime());
  StartClock(raceData->Time);
}

void LevelRaceController::CreatePlayerPlane() {
  CreatePlayer(ChosenPlane(MaxPlaneCount - canUsePlaneCount), NpcBirthPointMgr::GetPlayerDefaultBirthPos(),
               canUsePlaneCount);
}
void LevelRaceController::CreateNPC() {
  const auto& enemies = raceData->PlaneList;
  while (createdNPCNum < std::ssize(enemies) && existNPCNum < raceData->NpcLimit) {
    const int aiID = enemies[createdNPCNum];
    const bool isOdd = createdNPCNum % 2 == 1;
    CreateNpc({.aiID = aiID, .unitId = aiID % 1000, .position = BirthPlace(2000, isOdd) + OnBall(150)});
    createdNPCNum += 1;
    existNPCNum += 1;
  }
}

void LevelRaceController::OnUnitDestroy(const Ref<UnitManager>& unit) {
  TimedMissionController::OnUnitDestroy(unit);
  if (!isFighting) return;
  if (unit->IsCurrentPlayer()) {
    Record<BattleStatus_Offline>()->pkc += 1;
    canUsePlaneCount -= 1;
    return canUsePlaneCount > 0 ? ReturnPlayer(&LevelRaceController::CreatePlayerPlane) : MissionFailed();
  }
  const auto npc = unit->Action.As<AIPlaneAction>();
  if (!npc) return;
  existNPCNum -= 1;
  ShowKillExp(npc->AiID);
  CountKill(npc->AiID);
  CreateNPC();
  if (existNPCNum < 1) MissionComplete();
}

void LevelRaceController::ShowTime(float time) { BattleUIAgent::Inst()->UpdateTime_LevelRace(time); }
void LevelRaceController::WarnOfEnd(float, float) {}
void LevelRaceController::MissionFailed() { Defeated(); }
void LevelRaceController::Defeated() { Finish(GameResult::Lose); }
void LevelRaceController::BeforeFinish(GameResult result) {
  if (result == GameResult::Win) ProfileMgr::Get<LevelRaceProfile>()->CompletedLevelRace(BattleContext::LevelRaceType);
}
