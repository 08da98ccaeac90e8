#include "ui/hud/markers/TargetRectMgr.h"

#include "ui/hud/markers/TargetRect.h"

Ref<TargetRect> TargetRectMgr::GetTargetRect(int) const { return NotBuilt("TargetRectMgr.GetTargetRect"); }
void TargetRectMgr::Construct() {}
void TargetRectMgr::Release() {}
