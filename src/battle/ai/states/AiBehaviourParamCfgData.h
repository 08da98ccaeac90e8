#pragma once
#include "battle/ai/PilotRows.h"
#include "config/TextCfgData.h"

/// How good a pilot is. Chances are from 0 to 1.
struct AIBehaviourParam {
  int behaviourLevel = 5;            // selects what he chooses, and his `AiGradeParam`
  float searchTargetSucProb = .75f;  // that he looks for a target when it is time to
  float releaseDecoyProb = .45f;     // that he drops flares against a missile
  float dodgeMissileProb = .5f;      // that he flies a manoeuvre against it
  float doubleMissileProb = .2f;     // two at once, against a plane
  float fireMissileProb = .8f;
};

class AiBehaviourParamCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiBehaviourParamData"; }
  /// Beyond the file's ids the nearest pilot counts, in a gap the first. None only without any rows.
  const AIBehaviourParam* GetAIBehaviourParam(int aiId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  PilotRows<AIBehaviourParam> _pilots;
};
