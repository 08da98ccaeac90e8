#include "battle/presentation/effects/PlaneMaterialLoader.h"

void PlaneMaterialLoader::Load(const std::string&, bool, bool, bool) { NotBuilt("PlaneMaterialLoader.Load"); }
