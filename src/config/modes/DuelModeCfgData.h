#pragma once
#include <map>

#include "config/TextCfgData.h"
#include "config/modes/DuelData.h"

/// The duels of the career.
class DuelModeCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "duelModeData"; }
  /// None when there is no such mission.
  Ref<DuelData> GetDuelData(int missionID) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Ref<DuelData>> _missions;
};
