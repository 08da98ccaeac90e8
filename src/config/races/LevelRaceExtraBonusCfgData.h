#pragma once
#include <vector>

#include "config/TextCfgData.h"
#include "config/races/LevelRaceExtraBonus.h"

/// What level races may give on top of their rewards.
class LevelRaceExtraBonusCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "levelRaceExtraBonus"; }
  /// Draws by weight, with a number from 0 to 1. None when there are none.
  Ref<LevelRaceExtraBonus> GetRandomExtraBonus(float randomVal) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<LevelRaceExtraBonus>> _bonuses;
};
