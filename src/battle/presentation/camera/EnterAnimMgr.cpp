#include "battle/presentation/camera/EnterAnimMgr.h"

Ref<EnterAnimMgr> EnterAnimMgr::Inst() { return NotBuilt("EnterAnimMgr.Inst"); }
bool EnterAnimMgr::IsAnimPlaying() { return NotBuilt("EnterAnimMgr.IsAnimPlaying"); }
float EnterAnimMgr::PlayedTime() const { return NotBuilt("EnterAnimMgr.PlayedTime"); }
