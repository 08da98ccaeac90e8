#pragma once
#include <vector>

#include "config/ResCost.h"
#include "config/TextCfgData.h"
#include "config/races/LevelRaceX2Data.h"

/// The levels of the double-score race.
class LevelRaceX2CfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "levelRaceX2Data"; }

  /// None when this class has no race.
  Ref<LevelRaceX2Data> GetLevelRaceX2Data(LevelRaceType raceType) const;
  int GetMaxLevel(LevelRaceType raceType) const;
  /// What a level gives: diamonds, gold, fragments, shards and crystals, also where they are 0. An extra bonus does not
  /// count.
  void CalcBonus(std::vector<CostType>& cTypes, std::vector<int>& costVals, const Value& extraBonus,
                 LevelRaceType raceType, int level) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<LevelRaceX2Data>> _races;
};
