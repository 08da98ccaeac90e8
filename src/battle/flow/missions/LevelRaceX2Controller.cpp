#include "battle/flow/missions/LevelRaceX2Controller.h"

#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/missions/NpcBirthPointMgr.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/texts/TextManager.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/data/Find.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"
#include "profiles/planes/LevelRacePlaneProfile.h"
#include "profiles/records/LevelRaceX2Profile.h"
#include "profiles/records/WeekInfoProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"

void LevelRaceX2Controller::MissionStart() {
  const LevelRaceType type = BattleContext::LevelRaceType;
  const auto race = CfgDataCollection::Get<LevelRaceX2CfgData>()->GetLevelRaceX2Data(type);
  raceData = race ? race->GetLevelData(BattleContext::MissionIndex) : nullptr;
  if (!Exists(raceData)) return;
  TimedMissionController::MissionStart();
  const int plane = ProfileMgr::Get<LevelRacePlaneProfile>()->GetChoosePlane(type, 0);
  const auto status = Record<BattleStatus_LevelRace>();
  status->raceType = type;
  status->seed = ProfileMgr::Get<WeekInfoProfile>()->RandomSeed + 1;
  status->planes.push_back(plane);
  lastOccurScoreTime = Clock::Game();
  CreatePlayer(plane, NpcBirthPointMgr::GetPlayerDefaultBirthPos(), 1);
  CallLater(&LevelRaceX2Controller::CreateNPC, FirstWaveWaitTime() + InfoTotalTime() + WaveStartDelayTime());
  StartClock(raceData->time);
  BattleUIAgent::Inst()->UpdateScore_LevelRace2(0, raceData->targetScore);
}

// ---------------------------------------------------------------- enemies

int LevelRaceX2Controller::DrawScore() {
  const double elapsed = Clock::Game() - lastOccurScoreTime;
  if (elapsed < raceData->minSI) return 0;
  if (elapsed < raceData->maxSI && Random::Range(0.f, 1.f) >= raceData->scoreProb) return 0;
  lastOccurScoreTime = Clock::Game();
  return Random::Range(1, raceData->aiMaxScore + 1);
}
void LevelRaceX2Controller::CreateNPC() {
  const float hpPerScore = CfgDataCollection::Get<MiscCfgData>()->Get("AIScoreHPRatio", 0.f);
  while (existNPCNum < raceData->aiAmt) {
    const bool isOdd = existNPCNum % 2 == 1;
    const int score = DrawScore();
    existNPCNum += 1;
    const auto enemy =
        CreateNpc({.aiID = raceData->aiID, .position = BirthPlace(2000, isOdd) + OnBall(150), .bindScore = score});
    if (!enemy) continue;
    aiBindScore[enemy->HashCode] = score;
    const auto pilot = enemy->Action.As<AIPlaneAction>();
    if (pilot) pilot->SetHpScale(std::max(static_cast<float>(score) * hpPerScore, 1.f));
  }
  if (existNPCNum < 1) MissionComplete();
}
void LevelRaceX2Controller::WarnNewEnemyAppears() {
  TextManager::Inst()->ShowGameInfo(LanguageManager::GetValue("NewEnemyAppears"), "");
}

void LevelRaceX2Controller::OnUnitDestroy(const Ref<UnitManager>& unit) {
  TimedMissionController::OnUnitDestroy(unit);
  if (!isFighting) return;
  const auto status = Record<BattleStatus_LevelRace>();
  if (unit->IsCurrentPlayer()) {
    status->pkc += 1;
    return MissionFailed();
  }
  existNPCNum -= 1;
  const int score = Find(aiBindScore, unit->HashCode);
  status->score += score;
  TextManager::Inst()->ShowRewardInfo("score", score);
  if (const auto npc = unit->Action.As<AIPlaneAction>()) {
    CountKill(npc->AiID);
    if (score < 1) ShowKillExp(npc->AiID);
  }
  BattleUIAgent::Inst()->UpdateScore_LevelRace2(status->score, raceData->targetScore);
  if (status->score >= raceData->targetScore) return MissionComplete();
  CallLater(&LevelRaceX2Controller::CreateNPC, 3);
  CallLater(&LevelRaceX2Controller::WarnNewEnemyAppears, 3);
}

void LevelRaceX2Controller::ShowTime(float time) { BattleUIAgent::Inst()->UpdateTime_LevelRace2(time); }
void LevelRaceX2Controller::BeforeFinish(GameResult result) {
  if (result == GameResult::Win)
    ProfileMgr::Get<LevelRaceX2Profile>()->CompletedLevelRace(BattleContext::LevelRaceType);
}
