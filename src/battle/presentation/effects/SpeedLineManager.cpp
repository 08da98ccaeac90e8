#include "battle/presentation/effects/SpeedLineManager.h"

void SpeedLineManager::Start() { NotBuilt("SpeedLineManager"); }
