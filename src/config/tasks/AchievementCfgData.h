#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ICfgData.h"

class Achievement : public Object {
 public:
  int id = 0;
  std::string tag;    // what counts for it: "PVP1Kill"
  int condition = 0;  // how much of that it takes
  int reward = 0;     // in diamonds
};

/// The achievements. Those with the same tag are a ladder, from the lowest id to the highest one.
class AchievementCfgData : public ITextCfgData {
 public:
  std::string ConfigFileName() const override { return "achievementData"; }
  using ITextCfgData::LoadConfig;
  void LoadConfig(const std::optional<std::string>& cfgDataContent) override;

  /// None when there is no such achievement.
  Ref<Achievement> GetAchievement(int id) const;
  std::vector<Ref<Achievement>> GetAchievementList(const std::string& tag) const;
  /// The tags, in the order in which they first stand in the file.
  const std::vector<std::string>& GetAllAchievementTag() const { return _tags; }
  /// Also true when there is no such achievement.
  bool IsLastAchievementWithSameTag(int id) const;

 private:
  std::map<int, Ref<Achievement>> _achievements;
  std::map<std::string, std::vector<Ref<Achievement>>> _ladders;
  std::vector<std::string> _tags;
};
