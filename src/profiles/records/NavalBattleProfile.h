#pragma once
#include <map>
#include <vector>

#include "server/player/JsonProfile.h"

/// What the player has done in the naval missions. A mask has a bit for each task of a level: the lowest one is task 1.
class NavalBattleProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "TaskWarship";

  /// A mission that the player has once passed is marked under this level, even if its rewards have begun anew.
  static constexpr int PASSED_KEY = -1;

  // ---- missions: they open one after the other
  /// The level to play: the one after the highest that he has passed, or again the last one.
  int GetMissionLevel(int missionId) const;
  bool IsMissionPassedCurrent(int missionId) const;
  bool IsMissionOncePassed(int missionId) const;
  bool IsMissionPassedIncludeOnce(int missionId) const;
  bool IsPreviousMissionPassed(int missionId) const;
  /// Also when its rewards have begun anew since: what was open stays so.
  bool IsPreviousMissionPassedLevel1(int missionId) const;
  int GetPassedMissionCnt() const;
  /// Without a gap, from the first one on.
  int GetPassedMissionCntBysequence() const;

  // ---- levels and tasks
  int GetSubtaskMask(int missionId, int level) const;
  bool IsTaskPassed(int missionId, int level, int task) const;
  bool IsMissionLevelPassed(int missionId, int level, int mask) const;
  /// The same, together with the tasks that he has done before.
  bool IsMissionLevelPassedWithMerge(int missionId, int level, int mask) const;
  /// Changes only what this client knows, until the server tells.
  void AddRecordLocalAfterFinishFight(int missionId, int level, int mask);

  static bool IsTaskPassed(int mask, int task);
  static int CalcPassedSubtaskCnt(int mask, int taskCount);
  static int CalSubtaskMask(const std::vector<int>& tasks);
  static std::vector<int> CalcTaskFromMask(int mask);

  // ---- the rewards of a mission that was passed can be won again after some time
  /// Seconds until they can be won again; 0 when they can.
  double GetTimeToResetReward(int missionId) const;
  void RequestServerResetReward();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  std::map<int, std::map<int, int>> _masks;  // by mission and level
  std::map<int, double> _resetTimes;         // by mission, in seconds since 1970
};
