#include "battle/presentation/effects/PlaneMaterialLoader.h"

void PlaneMaterialLoader::Load(const std::string&, bool, bool, bool) { NotBuilt("PlaneMaterialLoader.Load"); }
void PlaneMaterialLoader::LoadGlass(const std::string&, bool) { NotBuilt("PlaneMaterialLoader.LoadGlass"); }
void PlaneMaterialLoader::SetAIRenderer(bool) { NotBuilt("PlaneMaterialLoader.SetAIRenderer"); }
