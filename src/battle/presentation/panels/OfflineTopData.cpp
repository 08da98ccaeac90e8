#include "battle/presentation/panels/OfflineTopData.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "config/CfgDataCollection.h"
#include "config/modes/ScuffleModeCfgData.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"

namespace TarnGUI {

// ---------------------------------------------------------------- how the labels are written

static std::string Number(int value) { return LocalNumbers::Text(value); }
/// "Wave 2/3"; without an end "Wave 2".
static std::string Wave(int wave, int maxWave = 0) {
  return LanguageManager::GetValue("Wave") + " " + Number(wave) + (maxWave ? "/" + Number(maxWave) : "");
}
/// "Ranking:"
static std::string Label(const char* key) { return LanguageManager::GetAddColonValue(key, AppendPos::Rear); }
static std::string Minutes(float seconds) { return Tarn::Utils::SecondToMinSecFormate(seconds); }

// ---------------------------------------------------------------- survival and career

void InGameTopData_Survive::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  UpdateWave(1);
}
void InGameTopData_Survive::UpdateWave(int wave) { LabelTopMiddle = Wave(wave); }
void InGameTopData_Survive::UpdateWave2(int wave, int maxWave) { LabelTopMiddle = Wave(wave, maxWave); }

void InGameTopData_Boss::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  UpdateWave(1, 3);
}
void InGameTopData_Boss::UpdateWave(int currentWave, int maxWave) { LabelLeft = Wave(currentWave, maxWave); }
void InGameTopData_Boss::UpdateSubtask(CareerSubtaskType taskType, const Value& value) {
  const float amount = value.To<float>().value_or(0);
  if (taskType == CareerSubtaskType::HpLimit) {
    LabelRight = Label("Armor") + LocalNumbers::Format("{0:0%}", amount);
  } else if (taskType == CareerSubtaskType::TimeLimit) {
    LabelRight = Minutes(amount);
  }
}
void InGameTopData_Boss::RefreshData(int currentWave, int maxWave, int armor) {
  UpdateWave(currentWave, maxWave);
  UpdateSubtask(CareerSubtaskType::HpLimit, static_cast<float>(armor) / 100);
}
void InGameTopData_Boss::RefreshData(int currentWave, int maxWave, float time) {
  UpdateWave(currentWave, maxWave);
  UpdateSubtask(CareerSubtaskType::TimeLimit, time);
}

void InGameTopData_Duel::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  LabelLeft = Label("Kill") + Number(0);
  LabelMiddle = "0:0";
  LabelRight = "2:30";
}
void InGameTopData_Duel::UpdateKillCount(int killCnt) { LabelLeft = Label("Kill") + Number(killCnt); }
void InGameTopData_Duel::UpdateScore(int myScore, int oppoScore) {
  LabelMiddle = Number(myScore) + ":" + Number(oppoScore);
}
void InGameTopData_Duel::UpdateTime(float gameTime) { LabelRight = Minutes(gameTime); }
void InGameTopData_Duel::RefreshData(int kill, int myScore, int oppoScore, float time) {
  UpdateKillCount(kill);
  UpdateScore(myScore, oppoScore);
  UpdateTime(time);
}

void InGameTopData_CannonOnly::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  UpdateWave(1, 3);
  UpdateHitRate(0);
}
void InGameTopData_CannonOnly::UpdateWave(int currentWave, int maxWave) { LabelLeft = Wave(currentWave, maxWave); }
void InGameTopData_CannonOnly::UpdateHitRate(float hitRate) {
  LabelRight = Label("HitRate") + LocalNumbers::Format("{0:0%}", LocalNumbers::ReachedPercent(hitRate) / 100.f);
}
void InGameTopData_CannonOnly::RefreshData(int currentWave, int maxWave, float rate) {
  UpdateWave(currentWave, maxWave);
  UpdateHitRate(rate);
}

void InGameTopData_Scuffle::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  const auto mission = CfgDataCollection::Get<ScuffleModeCfgData>(true)->GetScuffleData(BattleContext::MissionIndex);
  LabelLeft = Label("Kill") + Number(0);
  totalCnt = (mission ? mission->NpcCnt() : 0) + 1;
  UpdateRank(1, totalCnt);
  UpdateTime(mission ? static_cast<float>(mission->GameTime) : 0);
}
void InGameTopData_Scuffle::UpdateKillCount(int killCnt) { LabelLeft = Label("Kill") + Number(killCnt); }
void InGameTopData_Scuffle::UpdateRank(int myRank, int totalCnt) {
  LabelMiddle = Label("Ranking") + Number(myRank) + "/" + Number(totalCnt);
}
void InGameTopData_Scuffle::UpdateTime(float gameTime) { LabelRight = Minutes(gameTime); }
void InGameTopData_Scuffle::RefreshData(int kill, int myRank, float time) {
  UpdateKillCount(kill);
  UpdateRank(myRank, totalCnt);
  UpdateTime(time);
}

// ---------------------------------------------------------------- races and warships

void InGameTopData_LevelRace::UpdateTime(float time) { LabelMiddle = Minutes(time); }

void InGameTopData_LevelRace2::UpdateScore(int myScore, int targetScore) {
  LabelLeft = LanguageManager::GetValue("SCORE") + " " + Number(myScore) + "/" + Number(targetScore);
}
void InGameTopData_LevelRace2::UpdateTime(float time) { LabelRight = Minutes(time); }

void InGameTopData_Naval::Init(::GameMode gameMode) {
  InGameTopData::Init(gameMode);
  UpdateWave2(1, 3);
}
void InGameTopData_Naval::UpdateWave2(int wave, int maxWave) { LabelLeft = Wave(wave, maxWave); }
void InGameTopData_Naval::UpdateTime(float fightTime, Color color) {
  LabelRight = Minutes(fightTime);
  LabelRightColor = color;
}

}  // namespace TarnGUI
