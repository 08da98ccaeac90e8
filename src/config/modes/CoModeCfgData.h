#pragma once
#include <map>

#include "config/TextCfgData.h"
#include "config/modes/COWaveData.h"

/// The career's missions with cannons only.
class CoModeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "coModeData"; }
  /// None when there is no such mission.
  Ref<COWaveData> GetCOWaveData(int missionID) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<COWaveData>> _missions;
};
