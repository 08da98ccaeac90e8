/*
 * Switches the whole object it sits on, not just its drawing.
 */
#include "battle/units/planes/PlaneComponentVisibleController.h"

void PlaneComponentVisibleController::SetVisible(bool visible) { Owner().SetActive(visible); }
