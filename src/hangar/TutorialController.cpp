#include "hangar/TutorialController.h"

void TutorialController::Construct() {}
void TutorialController::Release() {}

FightTutorialState TutorialController::CurFTState() {
  return Exist() ? Inst()->curFTState : FightTutorialState::a00_Init;
}
void TutorialController::ReturnToHangar() { NotBuilt("TutorialController.ReturnToHangar"); }
