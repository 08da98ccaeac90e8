#include "hangar/HangarGuiderUICtrl.h"

#include "engine/type/Log.h"

bool HangarGuiderUICtrl::HasFreeFinger(const std::string&) const {
  return NotBuilt("HangarGuiderUICtrl.HasFreeFinger");
}
