#pragma once
#include "config/TextCfgData.h"
#include "config/tasks/LevelTrack.h"

/// A level of players.
struct ExpCfgItem {
  int exp = 0;        // the experience that reaches the level
  int dailyGold = 0;  // the most that battles give in a day
  int ese = 0;        // what a day's power crystals are worth: towards that, battles give fewer and fewer
};

/// The levels of players. For one outside, the nearest level counts.
class ExpCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "expData"; }

  int MaxLevel() const { return _levels.MaxLevel(); }
  int GetMinExp(int level) const { return _levels.GetMinPoints(level); }
  int GetLevelUpNeedExp(int level) const { return _levels.GetLevelUpNeed(level); }
  int GetLevel(int exp) const { return _levels.GetLevel(exp); }
  float CalcLevelProgress(int exp) const { return _levels.GetProgress(exp); }

  // 0 when the file lacks the level.
  int GetDailyGold(int level) const { return GetCfgItem(level).dailyGold; }
  int GetDailyESE(int level) const { return GetCfgItem(level).ese; }

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  ExpCfgItem GetCfgItem(int level) const;

  LevelTrack _levels;
  std::map<int, ExpCfgItem> _items;
};
