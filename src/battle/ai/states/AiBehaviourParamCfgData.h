#pragma once
#include "battle/ai/PilotRows.h"
#include "config/TextCfgData.h"

/// How good a pilot is. Chances are from 0 to 1.
struct AIBehaviourParam {
  int behaviourLevel = 5;            // for what he chooses, and `AiGradeParam`
  float searchTargetSucProb = .75f;  // he looks for a target when it is time to
  float releaseDecoyProb = .45f;     // against a missile
  float dodgeMissileProb = .5f;      //
  float doubleMissileProb = .2f;     // two at once, against a plane
  float fireMissileProb = .8f;
};

class AiBehaviourParamCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiBehaviourParamData"; }
  /// The nearest pilot that the file has, or its first for a gap. None only when it has no rows.
  const AIBehaviourParam* GetAIBehaviourParam(int aiId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  PilotRows<AIBehaviourParam> _pilots;
};
