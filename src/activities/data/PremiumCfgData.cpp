#include "activities/data/PremiumCfgData.h"

#include "engine/type/Log.h"

void PremiumCfgData::LoadConfig() { NotBuilt("PremiumCfgData.LoadConfig"); }
PremiumType PremiumCfgData::GetPremiumType(int) const { return NotBuilt("PremiumCfgData.GetPremiumType"); }
Ref<Premium> PremiumCfgData::GetPremium(PremiumType) const { return NotBuilt("PremiumCfgData.GetPremium"); }
