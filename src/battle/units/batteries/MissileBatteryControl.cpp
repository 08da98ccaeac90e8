/*
 * Puts a warship's missile battery on the fight unit layer.
 */
#include "battle/units/batteries/MissileBatteryControl.h"

#include "core/LayerMgr.h"

void MissileBatteryControl::Start() { Owner().Layer = Tarn::LayerMgr::Layer_FightUnit; }
