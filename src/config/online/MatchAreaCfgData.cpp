#include "config/online/MatchAreaCfgData.h"

#include "config/CfgRows.h"
#include "config/modes/GameMode.h"
#include "core/data/Extensions.h"
#include "engine/object/Random.h"

static int Draw(const Threshold& range) {
  return Random::Range(static_cast<int>(range.Min), static_cast<int>(range.Max) + 1);
}
int MathAreaData::GetFactor() const { return Draw(FactorThreshold); }
int MathAreaData::GetMedal() const { return Draw(MedalThreshold); }
int MathAreaData::GetLevel(GameMode gameMode) const {
  switch (gameMode) {
    case GameMode::REALTIME_VER_4V4:
      return Draw(P4V4LevelThreshold);
    case GameMode::REALTIME_ACT_BDB:
      return Draw(BDBLevelThreshold);
    case GameMode::REALTIME_ACT_CFB:
      return Draw(CFBLevelThreshold);
    case GameMode::REALTIME_ACT_TSC:
      return Draw(TSCLevelThreshold);
    default:
      return Draw(LevelThreshold);
  }
}
float MathAreaData::GetAIFactor() const { return Random::Range(AIFactorThreshold.Min, AIFactorThreshold.Max); }

static constexpr std::pair<const char*, Threshold MathAreaData::*> kRanges[] = {
    {"factor", &MathAreaData::FactorThreshold},     {"range", &MathAreaData::RangeThreshold},
    {"medal", &MathAreaData::MedalThreshold},       {"level", &MathAreaData::LevelThreshold},
    {"aiFactor", &MathAreaData::AIFactorThreshold}, {"4v4Level", &MathAreaData::P4V4LevelThreshold},
    {"cfbLevel", &MathAreaData::CFBLevelThreshold}, {"bdbLevel", &MathAreaData::BDBLevelThreshold},
    {"tscLevel", &MathAreaData::TSCLevelThreshold},
};

void MatchAreaCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows.IsList()) return;
  _datas.clear();
  rows.EachItem([&](const Value& row) {
    if (row.IsNone()) return;
    if (!row.IsDictionary()) row.ThrowCast("Dictionary");
    auto area = New<MathAreaData>();
    area->Area = row.Entries().GetInt("area");
    for (const auto& [key, range] : kRanges) (*area).*range = ToThreshold(row.Entries().Get<std::string>(key));
    _minArea = std::min(_minArea, area->Area);
    _maxArea = std::max(_maxArea, area->Area);
    _datas.push_back(std::move(area));
  });
}

Ref<MathAreaData> MatchAreaCfgData::GetMathAreaData(float factor) const {
  if (_datas.empty()) return nullptr;
  if (factor < _datas.front()->FactorThreshold.Min) return _datas.front();
  if (factor >= _datas.back()->FactorThreshold.Max) return _datas.back();
  const auto area = std::ranges::find_if(
      _datas, [=](const auto& row) { return row->FactorThreshold.Min <= factor && factor < row->FactorThreshold.Max; });
  return area == _datas.end() ? nullptr : *area;
}
Ref<MathAreaData> MatchAreaCfgData::GetMathAreaData(int area) const {
  if (_datas.empty()) return nullptr;
  const int nearest = std::clamp(area, _minArea, _maxArea);
  const auto found = std::ranges::find(_datas, nearest, [](const auto& row) { return row->Area; });
  return found == _datas.end() ? nullptr : *found;
}
