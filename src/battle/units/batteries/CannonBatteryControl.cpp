/*
 * Puts a warship's cannon battery on the fight unit layer.
 */
#include "battle/units/batteries/CannonBatteryControl.h"

#include "core/LayerMgr.h"

void CannonBatteryControl::Start() { Owner().Layer = Tarn::LayerMgr::Layer_FightUnit; }
