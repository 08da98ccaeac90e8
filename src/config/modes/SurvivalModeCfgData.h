#pragma once
#include <vector>

#include "config/TextCfgData.h"
#include "config/modes/SurvivalWaveData.h"

/// The waves of the survival mode.
class SurvivalModeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "survivalModeData"; }

  int MaxWave() const { return static_cast<int>(_waves.size()); }
  /// For an unknown wave the nearest one counts; none only when there are no waves at all.
  Ref<SurvivalWaveData> GetWaveData(int waveID) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<Ref<SurvivalWaveData>> _waves;
};
