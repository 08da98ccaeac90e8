#pragma once
#include <string>

namespace Tarn {

/// A warship's cannon at one level.
struct CannonBatteryData {
  int Level = 0;
  int CannonId = 0;
  int Hp = 0;
  float Damage = 0;
  float Range = 0;
  float Duration = 0;  // of a burst
  int Frequency = 0;   // bullets a second
  // Between two bursts.
  float MinInterval = 0;
  float MaxInterval = 0;

  std::string ToString() const;
};

}  // namespace Tarn
