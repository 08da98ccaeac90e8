/*
 * Keeps a list of attribute shares and picks one by seed, so the same seed gives the same row
 * until the next load.
 */
#include "config/races/LevelRaceDiffCfgData.h"

#include "config/CfgRows.h"

void LevelRaceDiffCfgData::Load(const std::string& cfgDataContent) {
  _diffs.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([&](const Value& row) {
    AttrMap attr;
    for (const auto& [name, value] : *row.As<DictionaryRef>()) {
      attr[DataUtil::Parse<ParameterType>(name.Text)] = DataUtil::Parse<float>(value.Text());
    }
    _diffs.push_back(New<LevelRaceDiff>(std::move(attr)));
  });
}

Ref<LevelRaceDiff> LevelRaceDiffCfgData::GetDiffWithSeed(int seed) const {
  if (_diffs.empty()) return New<LevelRaceDiff>(AttrMap());
  // Widened first, because the lowest int has no positive counterpart. Seed -7 with 3 rows gives
  // row 1.
  return _diffs[std::abs(int64_t{seed}) % std::ssize(_diffs)];
}
