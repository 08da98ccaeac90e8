#pragma once
#include <map>

#include "config/TextCfgData.h"
#include "config/modes/BossWaveData.h"

/// The boss missions of the career.
class BossModeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "bossModeData"; }
  /// None when there is no such mission.
  Ref<BossWaveData> GetBossWaveData(int missionID) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<BossWaveData>> _missions;
};
