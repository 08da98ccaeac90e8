#include "hangar/TutorialMgr.h"

#include "engine/type/Log.h"

bool TutorialMgr::IsComplete(TutorialStage) { return NotBuilt("TutorialMgr.IsComplete"); }
bool TutorialMgr::IsWork() { return NotBuilt("TutorialMgr.IsWork"); }
void TutorialMgr::StartWork(TutorialStage) { NotBuilt("TutorialMgr.StartWork"); }
void TutorialMgr::LearnHowToFight() { NotBuilt("TutorialMgr.LearnHowToFight"); }
void TutorialMgr::EnterHangar() { NotBuilt("TutorialMgr.EnterHangar"); }
void TutorialMgr::Reset() { NotBuilt("TutorialMgr.Reset"); }
void TutorialMgr::LoadRecordData(const std::string&) { NotBuilt("TutorialMgr.LoadRecordData"); }
void TutorialMgr::StopWork() { NotBuilt("TutorialMgr.StopWork"); }
void TutorialMgr::FlushCacheStage() { NotBuilt("TutorialMgr.FlushCacheStage"); }
