#include "battle/presentation/camera/PlayerEnterAnimTrigger.h"

Routine PlayerEnterAnimTrigger::Play(bool) {
  NotBuilt("PlayerEnterAnimTrigger.Play");
  IsFinished = true;
  co_return;
}
void PlayerEnterAnimTrigger::ResetAfterDestoryUnit() { IsFinished = false; }
