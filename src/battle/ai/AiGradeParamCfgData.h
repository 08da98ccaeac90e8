#pragma once
#include "battle/ai/PilotRows.h"
#include "config/TextCfgData.h"

/// What pilots of one level choose, and how often. Chances are from 0 to 1.
struct AiGradeParam {
  // ---- how attractive each kind of target is
  float attackAiWeight = 0;
  float attackPlayerWeight = 0;
  float groudTargetWeightAdjsut = 0;

  // ---- manoeuvres
  float flipFlopProb = 0;  // away from a missile
  float climboutProb = 0;
  float nearDisACRTProb = 0;  // close to a target
  float nearDisAeroProb = 0;
  float moveAwayFlipFlopProb = 0;

  // ---- several missiles at once, against the ground
  float gt2MissileProb = 0;
  float gt4MissileProb = 0;
};

class AiGradeParamCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiGradeParam"; }
  /// Beyond the file's levels the nearest one counts, in a gap the lowest. None only without any rows.
  const AiGradeParam* GetAiGradeParam(int aiLevel) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  PilotRows<AiGradeParam> _levels;
};
