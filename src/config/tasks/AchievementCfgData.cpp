/*
 * Reads achievements and indexes them by id and by tag, so that single ones and whole ladders can
 * be looked up.
 */
#include "config/tasks/AchievementCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "core/data/Find.h"

void AchievementCfgData::LoadConfig(const std::optional<std::string>& cfgDataContent) {
  // Loading again replaces the earlier content.
  _achievements.clear();
  _ladders.clear();
  _tags.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int id, const Value& row) {
    auto achievement = New<Achievement>();
    achievement->id = id;
    CfgFields(row).Read("tag", achievement->tag).Read("cond", achievement->condition).Read("rwd", achievement->reward);
    auto& ladder = _ladders[achievement->tag];
    // An empty ladder means that the tag is new, so each tag is listed once.
    if (ladder.empty()) _tags.push_back(achievement->tag);
    ladder.push_back(achievement);
    _achievements[id] = std::move(achievement);
  });
  // Sorting makes `back()` the highest id, on which the check for the last achievement relies.
  for (auto& [tag, ladder] : _ladders) std::ranges::stable_sort(ladder, {}, [](const auto& row) { return row->id; });
}

Ref<Achievement> AchievementCfgData::GetAchievement(int id) const { return Find(_achievements, id); }
std::vector<Ref<Achievement>> AchievementCfgData::GetAchievementList(const std::string& tag) const {
  const auto ladder = _ladders.find(tag);
  return ladder == _ladders.end() ? std::vector<Ref<Achievement>>() : ladder->second;
}
bool AchievementCfgData::IsLastAchievementWithSameTag(int id) const {
  const auto achievement = GetAchievement(id);
  // `at` finds the tag because loading puts each achievement into a ladder.
  return !achievement || _ladders.at(achievement->tag).back()->id == id;
}
