#pragma once
#include "engine/type/Object.h"

namespace Tarn {

/// The numbers with which a unit fights.
class UnitProperty : public Object {
 public:
  int Id = 0;  // of the plane, the NPC or the battery
  float HP = 100;
  float AntiInterference = 0;  // weakens the interference of its targets
  // ---- interference with those who attack it
  float InterferMissileAngle = 0;
  float InterferLockSpeed = 0;
  float InterferLockDistance = 0;

  float ArmorRecoverPerSec = 0;
};

}  // namespace Tarn
