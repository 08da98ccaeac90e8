#include "hangar/HangarGuider.h"

void HangarGuider::Init() {}
