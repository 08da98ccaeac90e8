#include "hangar/FogParamsController.h"

#include "battle/presentation/environment/GlobalFogControl.h"

void FogParamsController::SetJK() { Show(JK); }
void FogParamsController::SetChest() { Show(Chest); }
void FogParamsController::Show(const FogParam& air) {
  if (!GlobalFogControl) return;
  GlobalFogControl->FogParam = air;
  GlobalFogControl->UpdateForParam();
}
