#pragma once
#include <vector>

#include "config/TextCfgData.h"
#include "config/races/LevelRaceDiff.h"

/// How strong the enemies of the level races can be. Each week draws anew.
class LevelRaceDiffCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "levelRaceDiff"; }
  /// A difference without any changes when the file has none.
  Ref<LevelRaceDiff> GetDiffWithSeed(int seed) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<LevelRaceDiff>> _diffs;
};
