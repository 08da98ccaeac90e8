#pragma once
#include <map>

#include "config/TextCfgData.h"
#include "config/modes/ScuffleData.h"

/// The scuffles of the career.
class ScuffleModeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "scuffleModeData"; }
  /// None when there is no such mission.
  Ref<ScuffleData> GetScuffleData(int missionID) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<ScuffleData>> _missions;
};
