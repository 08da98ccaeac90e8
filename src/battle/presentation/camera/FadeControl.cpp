#include "battle/presentation/camera/FadeControl.h"

void FadeControl::SetToBlack() { NotBuilt("FadeControl.SetToBlack"); }
void FadeControl::Construct() {}
void FadeControl::Release() {}
