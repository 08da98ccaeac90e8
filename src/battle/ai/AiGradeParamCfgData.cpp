/*
 * Reads the table of pilot levels into `PilotRows` and looks levels up there.
 */
#include "battle/ai/AiGradeParamCfgData.h"

// The keys have to match the file's column names; a key without a column raises a `FormatError`
// when a row is read.
static const std::map<std::string, PilotRows<AiGradeParam>::Column> kColumns = {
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
  _levels.Load(ConfigFileName(), cfgDataContent, kColumns);
}
// Points into the table, so the next `Load` makes the result invalid.
const AiGradeParam* AiGradeParamCfgData::GetAiGradeParam(int aiLevel) const { return _levels.Find(aiLevel); }
