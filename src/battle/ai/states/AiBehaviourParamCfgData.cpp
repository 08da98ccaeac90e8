/*
 * Reads the skill values of pilots from config text and finds them by pilot id; `PilotRows` does
 * the work.
 */
#include "battle/ai/states/AiBehaviourParamCfgData.h"

// A new field needs a line here, as this map is what links a column's name to a member.
static const std::map<std::string, PilotRows<AIBehaviourParam>::Column> kColumns = {
    {"behaviourLevel", &AIBehaviourParam::behaviourLevel},
    {"searchTargetSucProb", &AIBehaviourParam::searchTargetSucProb},
    {"releaseDecoyProb", &AIBehaviourParam::releaseDecoyProb},
    {"dodgeMissileProb", &AIBehaviourParam::dodgeMissileProb},
    {"doubleMissileProb", &AIBehaviourParam::doubleMissileProb},
    {"fireMissileProb", &AIBehaviourParam::fireMissileProb},
};

void AiBehaviourParamCfgData::Load(const std::string& cfgDataContent) {
  _pilots.Load(ConfigFileName(), cfgDataContent, kColumns);
}
const AIBehaviourParam* AiBehaviourParamCfgData::GetAIBehaviourParam(int aiId) const { return _pilots.Find(aiId); }
