#pragma once
#include <optional>

#include "config/TextCfgData.h"

enum class GameMode;

/// When the level races are open: seconds since the week began.
class LevelRaceDateLimitCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "levelRaceDateLimit"; }

  int OpenOffsetSeconds = 0;
  int CloseOffsetSeconds = 0;
  int OpenOffsetSecondsX2 = 0;
  int CloseOffsetSecondsX2 = 0;
  std::optional<int> ZoneOffsetSeconds;  // of the races' clock to universal time; without it that of the player counts

  /// The present second of the week, on the races' clock.
  double SecondsOfWeek() const;
  /// The race that is open, or the next one to open.
  GameMode GetCurrentCareLevelRaceMode() const;

 protected:
  void Load(const std::string& cfgDataContent) override;
};
