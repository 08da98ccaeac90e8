#pragma once
#include <string>

namespace Tarn {

/// A warship's missile launcher at one level.
struct MissileBatteryData {
  int Level = 0;
  int MissileId = 0;
  int Hp = 0;
  float Damage = 0;
  float Range = 0;
  float TraceAngle = 0;
  // Between two missiles.
  float MinInterval = 0;
  float MaxInterval = 0;

  std::string ToString() const;
};

}  // namespace Tarn
