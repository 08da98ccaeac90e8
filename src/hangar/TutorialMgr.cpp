#include "hangar/TutorialMgr.h"

#include "engine/type/Log.h"

void TutorialMgr::Reset() { NotBuilt("TutorialMgr.Reset"); }
void TutorialMgr::LoadRecordData(const std::string&) { NotBuilt("TutorialMgr.LoadRecordData"); }
