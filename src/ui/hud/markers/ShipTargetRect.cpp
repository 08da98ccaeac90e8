#include "ui/hud/markers/ShipTargetRect.h"

#include "battle/units/ships/Warship.h"

void ShipTargetRect::InitTarget(const Ref<Warship>& warship) {
  _warship = warship;
  SetVisiable(false);
}
void ShipTargetRect::LateUpdate() {
  if (!_visiable || !_warship || !_warship->IsAlive) return Park();
  PlaceOver(_warship->Owner().Position());
}
