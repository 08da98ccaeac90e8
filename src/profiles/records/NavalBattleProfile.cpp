/*
 * Keeps a bit mask of finished tasks for the levels of each naval mission and derives from it what
 * is passed. Load replaces the masks and reset times with the server's record;
 * AddRecordLocalAfterFinishFight sets a single mask after a fight. The answers build on each
 * other: a task is a bit, a level needs all its configured tasks, and a mission needs all its
 * levels or the separate mark under PASSED_KEY.
 */
#include "profiles/records/NavalBattleProfile.h"

#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "core/data/Find.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "server/calls/Client.h"

static const NavalBattleCfgData& Missions() { return *CfgDataCollection::Get<NavalBattleCfgData>(); }

void NavalBattleProfile::Load(const std::string& jsonContent) {
  _masks.clear();
  const Value record = Json::Parse(jsonContent);  // {"M1": {"1": 7, "-1": 1}, "resetRwd": {"1": 1700000000}}
  for (const auto& [key, levels] : record.Entries()) {
    // Only an M followed by a number is a mission; "resetRwd" falls through here and is read
    // below.
    const auto missionId = key.Text.starts_with('M') ? ParseNumber<int>(key.Text.substr(1)) : std::nullopt;
    if (missionId) _masks[*missionId] = ReadNumbered<int>(levels);
  }
  _resetTimes = ReadNumbered<double>(record["resetRwd"]);
}

// ---------------------------------------------------------------- missions

int NavalBattleProfile::GetMissionLevel(int missionId) const {
  const auto mission = Missions().GetNavalBattleBean(missionId);
  if (!mission) return 1;
  int next = 1;
  for (const auto& [level, mask] : Find(_masks, missionId)) {
    // The highest passed level decides, even above a gap: with 1 and 3 passed of 5, the result is
    // 4. A key of -1 could yield only 0 and so changes nothing.
    if (IsMissionLevelPassed(missionId, level, mask)) next = std::max(next, level + 1);
  }
  // When the last level is passed, the result stays there instead of going past the end.
  return std::min(next, mission->LevelCnt());
}

bool NavalBattleProfile::IsMissionPassedCurrent(int missionId) const {
  if (missionId < 1) return true;
  const auto mission = Missions().GetNavalBattleBean(missionId);
  if (!mission) return false;
  for (int level = 1; level <= mission->LevelCnt(); level++) {
    if (!IsMissionLevelPassed(missionId, level, GetSubtaskMask(missionId, level))) return false;
  }
  return true;
}
bool NavalBattleProfile::IsMissionOncePassed(int missionId) const {
  return Missions().GetNavalBattleBean(missionId) && GetSubtaskMask(missionId, PASSED_KEY) > 0;
}
bool NavalBattleProfile::IsMissionPassedIncludeOnce(int missionId) const {
  return IsMissionOncePassed(missionId) || IsMissionPassedCurrent(missionId);
}
bool NavalBattleProfile::IsPreviousMissionPassed(int missionId) const {
  return missionId < 2 || IsMissionPassedIncludeOnce(missionId - 1);
}
bool NavalBattleProfile::IsPreviousMissionPassedLevel1(int missionId) const {
  return missionId < 2 || GetMissionLevel(missionId - 1) > 1 || IsMissionOncePassed(missionId - 1);
}

int NavalBattleProfile::GetPassedMissionCnt() const {
  int passed = 0;
  for (int mission = 1; mission <= Missions().MissionCnt(); mission++) passed += IsMissionPassedIncludeOnce(mission);
  return passed;
}
// Stops at the first gap: with missions 1, 2 and 4 passed this gives 2, where GetPassedMissionCnt
// gives 3.
int NavalBattleProfile::GetPassedMissionCntBysequence() const {
  int passed = 0;
  while (passed < Missions().MissionCnt() && IsMissionPassedIncludeOnce(passed + 1)) passed++;
  return passed;
}

// ---------------------------------------------------------------- levels and tasks

int NavalBattleProfile::GetSubtaskMask(int missionId, int level) const { return Find(Find(_masks, missionId), level); }
// Replaces the level's mask instead of joining it, so earlier tasks remain only if the given mask
// contains them.
void NavalBattleProfile::AddRecordLocalAfterFinishFight(int missionId, int level, int mask) {
  _masks[missionId][level] = mask;
}

bool NavalBattleProfile::IsTaskPassed(int missionId, int level, int task) const {
  return IsTaskPassed(GetSubtaskMask(missionId, level), task);
}
bool NavalBattleProfile::IsMissionLevelPassed(int missionId, int level, int mask) const {
  const auto bean = Missions().GetNavalBattleLevelBean(missionId, level);
  if (!bean) return false;
  const int tasks = static_cast<int>(bean->subtaskList.size());
  // With three tasks a mask of 7 passes and 5 does not, as task 2 is missing. A level without
  // tasks passes with any mask.
  return CalcPassedSubtaskCnt(mask, tasks) == tasks;
}
// Tells whether a result would complete the level together with what is stored, without storing
// it: 5 now and 2 from before make 7, which is all of three tasks.
bool NavalBattleProfile::IsMissionLevelPassedWithMerge(int missionId, int level, int mask) const {
  return IsMissionLevelPassed(missionId, level, mask | GetSubtaskMask(missionId, level));
}

/// Tasks count from 1, and there are 31 at most: the highest bit is the sign.
bool NavalBattleProfile::IsTaskPassed(int mask, int task) { return (mask & CalSubtaskMask({std::max(task, 1)})) > 0; }
int NavalBattleProfile::CalcPassedSubtaskCnt(int mask, int taskCount) {
  int passed = 0;
  for (int task = 1; task <= std::min(taskCount, 31); task++) passed += IsTaskPassed(mask, task);
  return passed;
}
int NavalBattleProfile::CalSubtaskMask(const std::vector<int>& tasks) {
  unsigned mask = 0;
  for (const int task : tasks) {
    // Task 1 is bit 0, so tasks 1 and 3 give 1 + 4 = 5. Numbers below 1 are left out, as they have
    // no bit.
    if (task > 0) mask |= 1u << (task - 1) % 32;
  }
  return static_cast<int>(mask);
}
std::vector<int> NavalBattleProfile::CalcTaskFromMask(int mask) {
  std::vector<int> tasks;
  // Undoes CalSubtaskMask by shifting one task out at a time: 5 gives tasks 1 and 3, and 0 gives
  // an empty list.
  for (int task = 1; mask > 0; task++, mask >>= 1) {
    if (mask & 1) tasks.push_back(task);
  }
  return tasks;
}

// ---------------------------------------------------------------- rewards

double NavalBattleProfile::GetTimeToResetReward(int missionId) const {
  // A reset at 1700000000 with the server's clock at 1699999400 leaves 600 seconds; a moment that
  // has passed gives 0, not a negative time.
  return std::max(Find(_resetTimes, missionId) - Tarn::TimeManager::Inst()->ServerTimestamp(), 0.0);
}
// Only sends the request and leaves the masks and reset times here as they are.
void NavalBattleProfile::RequestServerResetReward() { Client::RequestQuietly("ResetNBReward"); }
