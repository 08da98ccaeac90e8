#include "battle/units/FacilityRefMgr.h"

const FacilityRef* FacilityRefMgr::FindFacility(int) const { return NotBuilt("FacilityRefMgr.FindFacility"); }
void FacilityRefMgr::Start() {}
void FacilityRefMgr::Construct() {}
void FacilityRefMgr::Release() {}
