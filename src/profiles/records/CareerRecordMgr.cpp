/*
 * Keeps stars by game mode and mission and derives the career totals and stages from them.
 * LoadRecord replaces a whole mode, while RecordStarNum can only raise a single mission. A stage
 * opens by the star total over all modes, but is perfect by its missions, which are looked up one
 * by one.
 */
#include "profiles/records/CareerRecordMgr.h"

#include "config/CfgDataCollection.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/GameMode.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "server/player/JsonProfile.h"

void CareerRecordMgr::Reset() {
  // Only the stars go; LastMissionId keeps its value.
  if (Exist()) Inst()->_stars.clear();
}
void CareerRecords::LoadRecord(GameMode mode, const std::string& json) {
  _stars[mode] = ReadNumbered<int>(Json::Parse(json));
}

int CareerRecords::GetStarNum(GameMode mode, int missionID) const { return Find(Find(_stars, mode), missionID); }
void CareerRecords::RecordStarNum(GameMode mode, int missionID, int stars) {
  // The subscripts create a missing entry at 0, so a first result of 2 is stored as 2, and a later
  // 1 leaves it there.
  int& known = _stars[mode][missionID];
  known = std::max(known, stars);
}
int CareerRecords::GetTotalStar() const {
  int total = 0;
  for (const auto& [mode, missions] : _stars) {
    for (const auto& [mission, stars] : missions) total += stars;
  }
  return total;
}
int CareerRecords::GetCompleteBossCnt() const {
  const auto isWon = [](const auto& mission) { return mission.second > 0; };
  return static_cast<int>(std::ranges::count_if(Find(_stars, GameMode::BOSS), isWon));
}

bool CareerRecords::IsStageOpen(int stage) const {
  return GetTotalStar() >= CfgDataCollection::Get<CareerCfgData>()->GetStageNeedStar(stage);
}
int CareerRecords::GetCurrentStage() const {
  // Searches from the top down and takes stage 1 without checking it.
  int stage = MAX_CAREER_STAGE;
  while (stage > 1 && !IsStageOpen(stage)) stage--;
  return stage;
}
int CareerRecords::GetPerfectCareerStage() const {
  const auto isPlayed = [this](const auto& task) { return GetStarNum(task->MissionMode, task->MissionID) > 0; };
  int stage = 0;
  // Tests stage + 1 before counting it: with stages 1 and 2 played and 3 not, the result is 2. A
  // stage with an empty task list passes.
  while (stage < MAX_CAREER_STAGE &&
         std::ranges::all_of(CfgDataCollection::Get<CareerCfgData>()->GetTaskListInStage(stage + 1), isPlayed)) {
    stage++;
  }
  return stage;
}

std::string PlayerCareerRecordMgr::ParseRecorToJson(GameMode mode) const {
  Dictionary missions;
  for (const auto& [mission, stars] : Find(_stars, mode)) {
    if (stars != 0) missions.Add(std::to_string(mission), stars);
  }
  return Json::Write(missions);
}
