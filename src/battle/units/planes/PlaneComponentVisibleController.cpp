#include "battle/units/planes/PlaneComponentVisibleController.h"

void PlaneComponentVisibleController::SetVisible(bool) { NotBuilt("PlaneComponentVisibleController.SetVisible"); }
