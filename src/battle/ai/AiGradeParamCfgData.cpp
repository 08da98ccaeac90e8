#include "battle/ai/AiGradeParamCfgData.h"

#include <algorithm>

#include "config/CfgRows.h"

static const std::map<std::string, float AiGradeParam::*> kColumns = {
    {"attackAiWeight", &AiGradeParam::attackAiWeight},
    {"attackPlayerWeight", &AiGradeParam::attackPlayerWeight},
    {"groudTargetWeightAdjsut", &AiGradeParam::groudTargetWeightAdjsut},
    {"flipFlopProb", &AiGradeParam::flipFlopProb},
    {"climboutProb", &AiGradeParam::climboutProb},
    {"nearDisACRTProb", &AiGradeParam::nearDisACRTProb},
    {"nearDisAeroProb", &AiGradeParam::nearDisAeroProb},
    {"moveAwayFlipFlopProb", &AiGradeParam::moveAwayFlipFlopProb},
    {"gt2MissileProb", &AiGradeParam::gt2MissileProb},
    {"gt4MissileProb", &AiGradeParam::gt4MissileProb},
};

void AiGradeParamCfgData::Load(const std::string& cfgDataContent) {
  _levels.clear();
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  const auto columns = rows.Columns();
  rows.EachLine<int>([&](int level, const std::vector<std::string>& cells) {
    AiGradeParam grade;
    for (const auto& [name, field] : kColumns) {
      const auto column = std::ranges::find(columns, name);
      if (column == columns.end()) throw FormatError("There is no column " + name + ".");
      grade.*field = DataUtil::Parse<float>(cells.at(column - columns.begin()));
    }
    _levels[level] = grade;
  });
}

const AiGradeParam* AiGradeParamCfgData::GetAiGradeParam(int aiLevel) const {
  if (_levels.empty()) return nullptr;
  const auto level = _levels.find(std::clamp(aiLevel, _levels.begin()->first, _levels.rbegin()->first));
  return &(level == _levels.end() ? _levels.begin() : level)->second;
}
