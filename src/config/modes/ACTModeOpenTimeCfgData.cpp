#include "config/modes/ACTModeOpenTimeCfgData.h"

#include "core/time/TimeManager.h"

void ACTModeOpenTimeCfgData::LoadConfig(const Ref<Object>& settings) {
  if (settings) _settings = FromValue<Ref<ACTModeOpenTimeData>>(settings);
}

bool ACTModeOpenTimeCfgData::IsModeOpen(GameMode mode) const {
  return IsModeOpen(mode, Tarn::TimeManager::Inst()->ClientTrustyNowTime().DayOfWeek());
}
bool ACTModeOpenTimeCfgData::IsModeOpen(GameMode mode, int weekday) const {
  return std::ranges::count(GetModeWeek(mode), weekday) > 0;
}
const std::vector<int>& ACTModeOpenTimeCfgData::GetModeWeek(GameMode mode) const {
  const auto days = _settings->Data.find(mode);
  return days != _settings->Data.end() ? days->second : throw ArgumentError(EnumName(mode) + " has no opening days.");
}
void ACTModeOpenTimeCfgData::AddTime(GameMode gameMode, int dayOfWeek) {
  const auto days = _settings->Data.find(gameMode);
  if (days == _settings->Data.end() || std::ranges::count(days->second, dayOfWeek)) return;
  days->second.push_back(dayOfWeek);
}
