#pragma once
#include "config/ICfgData.h"
#include "config/modes/ACTModeOpenTimeData.h"

/// The settings "ACTModeOpenTimeData"; the days of the class while there are none.
class ACTModeOpenTimeCfgData : public IScriptableCfgData {
 public:
  std::string ConfigFileName() const override { return "ACTModeOpenTimeData"; }
  using IScriptableCfgData::LoadConfig;
  /// Throws InvalidCast for an object of another class.
  void LoadConfig(const Ref<Object>& settings) override;

  /// Whether the mode is open today.
  bool IsModeOpen(GameMode mode) const;
  bool IsModeOpen(GameMode mode, int weekday) const;
  /// Throws ArgumentError for a mode that has no days of its own.
  const std::vector<int>& GetModeWeek(GameMode mode) const;
  /// Opens a mode on another day. Only for modes that have days.
  void AddTime(GameMode gameMode, int dayOfWeek);

 private:
  Ref<ACTModeOpenTimeData> _settings = New<ACTModeOpenTimeData>();
};
