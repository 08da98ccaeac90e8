#pragma once
#include <map>
#include <string>
#include <vector>

#include "battle/ai/states/AIPlaneStateType.h"
#include "config/TextCfgData.h"

/// How fast and how long a pilot flies something.
struct AIStateFixedParam {
  AIPlaneSpeedStatus speedStatus = AIPlaneSpeedStatus::regular;
  float minDuration = 1;  // in seconds
  float maxDuration = 1;

  std::string ToString() const;
};

/// What pilots choose, and how they fly it.
class AIStateArgCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiStateArg"; }

  std::map<AIPlaneStateType, AIStateFixedParam> aiStateFixedParam;
  std::map<AIPlaneStateType, std::vector<float>> stateProbDic;  // weights by level, from 1
  /// The factor by which a target's kind changes a weight; `kind` is 1 for a plane, 2 for all others. It is 1 for kinds
  /// without a column.
  float EnemyTypeFactor(AIPlaneStateType state, int kind) const;
  std::map<AIPlaneStateType, float> meleeModeArgsDic;  // factors of the weights in a melee

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::vector<int> _enemyTypeArgsHead;
  std::map<AIPlaneStateType, std::vector<float>> _enemyTypeArgsDic;
};
