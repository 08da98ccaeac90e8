#include "profiles/CareerRecordMgr.h"

#include "engine/type/Log.h"

void CareerRecordMgr::Reset() { NotBuilt("CareerRecordMgr.Reset"); }
void CareerRecordMgr::LoadRecord(GameMode, const std::string&) { NotBuilt("CareerRecordMgr.LoadRecord"); }
int CareerRecordMgr::GetTotalStar() const { return NotBuilt("CareerRecordMgr.GetTotalStar"); }
