#include "ui/hud/FlashBinding.h"

void FlashBinding::ApplyNewValue(bool value) {
  KillTweens(Target);
  Target->SetAlpha(0);
  if (!value) return;
  AlphaTo(Target, 1, Duration / 2)
      .Loops(2 * Times, LoopKind::BackAndForth)
      .RealTime()
      .OnComplete({this, &FlashBinding::Finish});
}
void FlashBinding::Finish() { ApplyInputValue(false); }
