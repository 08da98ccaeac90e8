#include "hangar/HangarGuider.h"

#include "engine/type/Log.h"

void HangarGuider::Init() {}
Ref<HangarGuiderUICtrl> HangarGuider::UiCtrl() { return NotBuilt("HangarGuider.UiCtrl"); }
