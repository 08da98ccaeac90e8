#pragma once
#include <limits>
#include <map>

#include "config/TextCfgData.h"

/// The player levels: how much experience each takes, and what battles may give there in a day.
class ExpCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "expData"; }

  int MaxLevel() const { return _levels.empty() ? 0 : _levels.rbegin()->first; }
  int GetLevel(int exp) const;
  /// From 0 to 1 within the level; 1 at the last one.
  float CalcLevelProgress(int exp) const;
  /// The most an int holds stands for a level that is not there.
  int GetMinExp(int level) const;
  int GetLevelUpNeedExp(int level) const;
  int GetDailyGold(int level) const;
  int GetDailyESE(int level) const;  // in power crystals

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  struct Level {
    int Exp = std::numeric_limits<int>::max();
    int DailyGold = 0;
    int DailyESE = 0;
  };
  /// The nearest one that the table goes to.
  Level Find(int level) const;

  std::map<int, Level> _levels;
};
