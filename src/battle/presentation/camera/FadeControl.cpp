#include "battle/presentation/camera/FadeControl.h"

void FadeControl::SetToBlack() { NotBuilt("FadeControl.SetToBlack"); }
void FadeControl::SetToTransparent() { NotBuilt("FadeControl.SetToTransparent"); }
void FadeControl::ToTransparent() { NotBuilt("FadeControl.ToTransparent"); }
void FadeControl::FadeoutThenFadein(float) { NotBuilt("FadeControl.FadeoutThenFadein"); }
void FadeControl::Construct() {}
void FadeControl::Release() {}
