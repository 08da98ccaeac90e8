/*
 * Turns experience into player levels and gives the values that belong to a level. These go
 * through Find, which clamps the level to the table, so the getters need no range checks of their
 * own.
 */
#include "activities/data/ExpCfgData.h"

#include "config/CfgRows.h"

void ExpCfgData::Load(const std::string& cfgDataContent) {
  _levels.clear();
  CfgRows(ConfigFileName(), cfgDataContent).Each<int>([&](int level, const Value& row) {
    const Dictionary& fields = row.Entries();
    _levels[level] = {fields.GetInt("exp"), fields.GetInt("p1"), fields.GetInt("p2")};
  });
}

// An empty table has MaxLevel 0, so level 1 is sought, not found, and answered with the defaults.
ExpCfgData::Level ExpCfgData::Find(int level) const {
  const auto found = _levels.find(std::max(1, std::min(level, MaxLevel())));
  return found == _levels.end() ? Level() : found->second;
}

int ExpCfgData::GetMinExp(int level) const { return Find(level).Exp; }
int ExpCfgData::GetDailyGold(int level) const { return Find(level).DailyGold; }
int ExpCfgData::GetDailyESE(int level) const { return Find(level).DailyESE; }
int ExpCfgData::GetLevelUpNeedExp(int level) const {
  return level >= MaxLevel() ? std::numeric_limits<int>::max() : GetMinExp(level + 1) - GetMinExp(level);
}

// Goes from the top down, so the thresholds have to rise with the level. Less experience than
// level 2 takes gives 1.
int ExpCfgData::GetLevel(int exp) const {
  for (int level = MaxLevel(); level > 1; level--) {
    if (exp >= GetMinExp(level)) return level;
  }
  return 1;
}

float ExpCfgData::CalcLevelProgress(int exp) const {
  exp = std::max(exp, 0);
  const int level = GetLevel(exp);
  if (level >= MaxLevel()) return 1;
  // With level 2 at 100 and level 3 at 300, 150 experience gives (150 - 100) / 200 = 0.25.
  return static_cast<float>(exp - GetMinExp(level)) / static_cast<float>(GetLevelUpNeedExp(level));
}
