// How battles end, and what they give. Parameters are named after the values here, so that reports count them.

#include "activities/SeasonProfile.h"
#include "battle/flow/status/BattleStatus_Online.h"
#include "config/CfgDataCollection.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/planes/PlaneMiscCfgData.h"
#include "config/races/LevelRaceCfgData.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/time/TimeFormatter.h"
#include "engine/text/Text.h"
#include "net/realtime/RealtimeClient.h"
#include "platform/GAHelper.h"
#include "platform/GameAnalysis.h"
#include "platform/sdk/Analytics.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"

using namespace GA;

void GameAnalysis::SingleModeTotalRwd(const Dictionary& result, const std::string& detail) {
  for (const char* type : {"gold", "diamond", "powerShard", "powerFragment", "powerCrystal"}) {
    if (const int amount = result.GetInt(type); amount > 0) CollectGenRewardEventByTypeAndAmount(type, amount, detail);
  }
}
void GameAnalysis::WeaponConsume(const std::map<int, int>& consumeList, GameMode mode) {
  for (const auto& [weaponId, count] : consumeList) {
    if (CfgDataCollection::Get<WeaponPriceCfgData>()->IsFreeWeapon(weaponId)) continue;
    OnCustomEventWithKey("消耗武器-" + GAHelper::GetWeaponName(weaponId), GAHelper::GetGameModeName(mode), count, true);
  }
}

// ---------------------------------------------------------------- alone

static std::string WonOrLost(bool won) { return won ? "胜利" : "失败"; }

void GameAnalysis::RecordSurvival(const Dictionary& result) {
  constexpr int kWaves = 40;
  const auto report = [](int wave, bool won) {
    OnCustomEventWithKey("单人-生存模式", Format("{0}波次,胜率", wave), WonOrLost(won), false);
  };
  const int cleared = result.GetInt("wave");
  for (int wave = 1; wave <= cleared; wave++) report(wave, true);
  if (cleared != kWaves) report(std::max(cleared, 0) + 1, false);
  SingleModeTotalRwd(result, "单人-生存模式奖励");
}

/// What the mission's card tells of it.
static std::string DescribeMission(const CareerDisplayItem& mission) {
  switch (mission.DType) {
    case CareerDisplayType::BossLv:
      return GAHelper::GetBossName(mission.Para) + " 等级" + std::to_string(mission.Para);
    case CareerDisplayType::Wave:
      return "波次：" + std::to_string(mission.Para);
    case CareerDisplayType::Enemy:
      return GAHelper::GetEnemyName(CfgDataCollection::Get<PlaneMiscCfgData>()->GetPlanePrefabName(mission.Para));
    case CareerDisplayType::Time:
      return "时间" + Tarn::TimeFormatter::ConvertToTimeIgnoreHours(static_cast<float>(mission.Para));
  }
  return "";
}
void GameAnalysis::RecordCarrer(const Ref<CareerTask>& task, const Dictionary& result) {
  if (!task) return;
  const auto career = CfgDataCollection::Get<CareerCfgData>();
  const auto shown = career->GetDisplayItem(task->MissionMode, task->MissionID);
  const std::string detail =
      Format("阶段{0}-{1}-{2}", career->GetStage(task->MissionID), GAHelper::GetCareerSubName(task->MissionMode),
             shown ? DescribeMission(*shown) : "");
  OnCustomEventWithKey("单人-生涯模式", detail, WonOrLost(result.GetInt("newStar") >= 1), false);
  SingleModeTotalRwd(result, detail);
}

static void ReportRace(const std::string& event, LevelRaceType type, int stage, int levels, bool won,
                       const Dictionary& result) {
  const std::string detail =
      Format("{0}{1}级挑战赛({2}阶段)", event, EnumName(type), std::clamp(stage, 1, std::max(levels, 1)));
  GameAnalysis::OnCustomEventWithKey(event, detail, WonOrLost(won), false);
  GameAnalysis::SingleModeTotalRwd(result, detail);
}
void GameAnalysis::RecordLevelRace(const Ref<LevelRaceData>& race, int isComplete, const Dictionary& result,
                                   int missionId) {
  if (!race) return;
  const int levels = CfgDataCollection::Get<LevelRaceCfgData>()->GetMaxLevel(race->RaceType);
  ReportRace("单人-死亡竞赛", race->RaceType, missionId, levels, isComplete != 0, result);
}
void GameAnalysis::RecordLevelRace2(const Ref<LevelRaceX2Data>& race, int isComplete, const Dictionary& result,
                                    int missionId) {
  if (!race) return;
  ReportRace("单人-赏金猎人", race->raceType, missionId, race->TotalLevelCnt(), isComplete != 0, result);
}

void GameAnalysis::RecordAntiWarship(int missionId, const Dictionary& result, bool isComplete) {
  const std::string detail = Format("{0}-阶段{1}", GAHelper::GetMissionName(missionId),
                                    ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(missionId));
  OnCustomEventWithKey("单人-任务模式", detail, WonOrLost(isComplete), false);
  SingleModeTotalRwd(result, detail);
}

// ---------------------------------------------------------------- against others

std::string GameAnalysis::LocalGameResult(int gameResult) {
  return gameResult == 1 ? "胜利" : gameResult == -1 ? "失败" : "平局";
}
std::string GameAnalysis::AdaptPlayEntry(int playEntry, GameMode mode) {
  if (playEntry == 2) return "组队-";
  const std::string name = EnumName(mode);
  return name.starts_with("REALTIME_ACT_") ? "活动-" : name.starts_with("REALTIME_VER_") ? "排位-" : "";
}
static std::string Medals() { return GameAnalysis::PointInterval(ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint); }
void GameAnalysis::UsePlaneCode(const std::string& modeName, const std::vector<int>& planes) {
  const std::string medals = "勋章[" + Medals() + "]";
  for (const int planeId : planes) {
    OnCustomEventWithKey(modeName + "飞机使用频次", medals, GAHelper::GetPlaneName(planeId), false);
  }
}

void GameAnalysis::GA_OnlineBattleFinish(const Ref<BattleStatus_Online>& battleStatus, const Dictionary& result) {
  const BattleStatus_Online& battle = *battleStatus;
  const GameMode mode = battle.gameMode;
  const std::string plane = battle.planes.empty() ? "" : GAHelper::GetPlaneName(battle.planes[0]);
  const std::string modeName = GAHelper::GetGameModeName(mode);
  const std::string entry = AdaptPlayEntry(battle.playEntry, mode) + modeName;
  // One player of each battle counts it.
  const auto countBattle = [](const std::string& name) {
    if (RealtimeClient::IsMasterClient()) OnCustomEvent(name + "次数", 1);
  };

  if (mode == GameMode::REALTIME_PRACTICE_2V2 || mode == GameMode::REALTIME_PRACTICE_1V1) {
    countBattle("组队" + modeName);
  } else if (mode == GameMode::REALTIME_FREE_FLIGHT) {
    OnCustomEvent("组队-自由漫飞各飞机频次", plane);
  } else {
    countBattle(entry);
    UsePlaneCode(entry, battle.planes);
    const bool isRanked = GameModeHelper::IsPVPMode(mode);
    const std::string ending = LocalGameResult(result.GetInt("#win"));
    const std::string rankedEnding = (battle.hasAnyOtherRealPlayer ? "真人-" : "机器人-") + ending;
    OnCustomEventWithKey(entry + "飞机的胜率", plane, isRanked ? rankedEnding : ending, false);
    if (isRanked) OnCustomEventWithKey("排位-" + modeName + "勋章的胜率", Medals(), rankedEnding, false);
  }
  SingleModeTotalRwd(result, modeName + "奖励");
}

// ---------------------------------------------------------------- the first flight

void GameAnalysis::GA_TutorialStep(const std::string& step, int value) {
  OnCustomEventWithKey("新手教程", step, value, false);
  Analytics::Inst()->ReportMissionBegin(step);
  Analytics::Inst()->ReportMissionCompleted(step);
}
void GameAnalysis::GA_RecordGrowup(int level) { OnCustomEvent("成长历程", std::to_string(level) + "级"); }
