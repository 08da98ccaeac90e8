#include "battle/presentation/environment/CloudController_Debug.h"

void CloudController_Debug::SetOptimizeFrame(int) { NotBuilt("CloudController_Debug.SetOptimizeFrame"); }
