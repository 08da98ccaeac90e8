#include "battle/units/planes/PlayerPlanePrefabHierarchyKeeper.h"

void PlayerPlanePrefabHierarchyKeeper::Validate() {}
