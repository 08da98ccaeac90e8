#include "profiles/records/CareerRecordMgr.h"

#include "config/CfgDataCollection.h"
#include "config/modes/CareerCfgData.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "server/player/JsonProfile.h"

void CareerRecordMgr::Reset() {
  if (Exist()) Inst()->_stars.clear();
}
void CareerRecordMgr::LoadRecord(GameMode mode, const std::string& json) {
  _stars[mode] = ReadNumbered<int>(Json::Parse(json));
}

int CareerRecordMgr::GetStarNum(GameMode mode, int missionID) const { return Find(Find(_stars, mode), missionID); }
int CareerRecordMgr::GetTotalStar() const {
  int total = 0;
  for (const auto& [mode, missions] : _stars) {
    for (const auto& [mission, stars] : missions) total += stars;
  }
  return total;
}
int CareerRecordMgr::GetCompleteBossCnt() const {
  const auto isWon = [](const auto& mission) { return mission.second > 0; };
  return static_cast<int>(std::ranges::count_if(Find(_stars, GameMode::BOSS), isWon));
}

bool CareerRecordMgr::IsStageOpen(int stage) const {
  return GetTotalStar() >= CfgDataCollection::GetCareerCfgData()->GetStageNeedStar(stage);
}
int CareerRecordMgr::GetCurrentStage() const {
  int stage = MAX_CAREER_STAGE;
  while (stage > 1 && !IsStageOpen(stage)) stage--;
  return stage;
}
int CareerRecordMgr::GetPerfectCareerStage() const {
  const auto isPlayed = [this](const auto& task) { return GetStarNum(task->MissionMode, task->MissionID) > 0; };
  int stage = 0;
  while (stage < MAX_CAREER_STAGE &&
         std::ranges::all_of(CfgDataCollection::GetCareerCfgData()->GetTaskListInStage(stage + 1), isPlayed)) {
    stage++;
  }
  return stage;
}
