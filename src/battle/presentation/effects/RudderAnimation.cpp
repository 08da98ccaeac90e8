#include "battle/presentation/effects/RudderAnimation.h"

void RudderAnimation::Start() { NotBuilt("RudderAnimation"); }
