#pragma once
#include <deque>
#include <map>
#include <vector>

#include "server/player/JsonProfile.h"

class Achievement;

enum class AchievementState {
  Working = 0,
  WaitReceive = 1,  // reached: the reward waits
  Received = 2,
};

/// How far the player is with an achievement.
struct AchievementDetail {
  AchievementState State = AchievementState::Working;
  int TargetValue = 0;
  int CurrentValue = 0;
  float Progress = 0;  // 1 is the target
};

/// Stars that the player has won in one ladder of achievements.
struct UnlockAchievementInfo {
  std::string name;
  int fromStar = 0;
  int toStar = 0;
};
/// What the player has not seen yet. The banner that shows it goes with its scene, and the next one shows the rest.
class AchievementNews : public Object {
 public:
  std::deque<UnlockAchievementInfo> Waiting;
};

/// What the player has achieved. The server knows which rewards he has taken; this client notices what is reached.
class AchievementProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "Achievements";
  static constexpr int ReplyTurn = 2;  // after all that the server tells of the player, which it needs

  /// Something that counts may have changed: new stars are announced in the hangar and in battles.
  void RefreshAchievement();
  /// The stars since the last call, by ladder. The first call only takes note of them.
  std::vector<UnlockAchievementInfo> CompareAchievements();

  /// Whether new stars can be shown now.
  static bool NeedPopAchievementUI();

  AchievementDetail CalcAchievementDetail(int id) const;
  /// The state that the server knows, or a better one that was reached since.
  AchievementState GetAchievementState(int id) const;
  /// Whether its reward waits, or was taken.
  static bool IsReachAchievement(AchievementState state);
  /// The player's value of what counts for a ladder.
  static int GetAchievementCurrentValue(const std::string& tag);
  /// The first one of a ladder whose reward was not taken, else the last one; -1 when there is no such ladder.
  int GetActiveAchievementId(const std::string& achievementTag) const;
  /// The stars of a ladder: one for each achievement that was reached.
  int GetStarNum(const std::string& tag);
  /// How many rewards wait.
  int GetWaitReceiveAchiCnt();

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  /// The states of a ladder. What was reached stays so, though medals can be lost again.
  std::vector<AchievementState> NoteReached(const std::string& tag);

  std::map<int, AchievementState> _states;  // as the server knows them, and what was reached since
  std::map<std::string, int> _stars;        // that were announced, by ladder
  const Ref<AchievementNews> _news = New<AchievementNews>();
};
