#include "config/modes/GameModeTimeCfgData.h"

#include "config/CfgRows.h"
#include "config/modes/GameModeHelper.h"

void GameModeTimeCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  _times.clear();
  rows.Each<GameMode>([&](GameMode mode, const Value& row) {
    const auto seconds = DataUtil::ParseIntList(row.Text(), ',');
    const int overtime = seconds.size() > 1 ? seconds[1] : GameModeHelper::GetGameOverTime(mode);
    if (!_times.emplace(mode, Times{seconds[0], overtime}).second) throw FormatError("The mode comes twice.");
  });
}

int GameModeTimeCfgData::GetGameTime(GameMode gameMode) const {
  const auto times = _times.find(gameMode);
  return times == _times.end() ? GameModeHelper::GetGameTime(gameMode) : times->second.Battle;
}
int GameModeTimeCfgData::GetGameOverTime(GameMode gameMode) const {
  const auto times = _times.find(gameMode);
  return times == _times.end() ? GameModeHelper::GetGameOverTime(gameMode) : times->second.Overtime;
}
