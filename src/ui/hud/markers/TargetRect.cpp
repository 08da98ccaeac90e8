#include "ui/hud/markers/TargetRect.h"

void TargetRect::Locking(float, float) { NotBuilt("TargetRect.Locking"); }
void TargetRect::Locked() { NotBuilt("TargetRect.Locked"); }
void TargetRect::UnLock() { NotBuilt("TargetRect.UnLock"); }
