#pragma once
#include "battle/ai/PilotRows.h"
#include "config/TextCfgData.h"

/// What pilots of one level choose, and how often. Chances are from 0 to 1.
struct AiGradeParam {
  // ---- what a target draws by its kind
  float attackAiWeight = 0;
  float attackPlayerWeight = 0;
  float groudTargetWeightAdjsut = 0;

  // ---- manoeuvres
  float flipFlopProb = 0;  // away from a missile
  float climboutProb = 0;
  float nearDisACRTProb = 0;  // close to a target
  float nearDisAeroProb = 0;
  float moveAwayFlipFlopProb = 0;

  // ---- missiles at once against the ground
  float gt2MissileProb = 0;
  float gt4MissileProb = 0;
};

class AiGradeParamCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiGradeParam"; }
  /// The nearest level that the file has, or its lowest for a gap. None only when it has no rows.
  const AiGradeParam* GetAiGradeParam(int aiLevel) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  PilotRows<AiGradeParam> _levels;
};
