#pragma once
#include "engine/type/Object.h"

namespace Tarn {

/// The numbers of a plane's decoys.
class DecoyProperty : public Object {
 public:
  int Id = 0;  // of the weapon
  int Count = 0;
  float ColdTime = 0;
  float Sustain = 0;
  float Effect = 0;  // in percent
};

}  // namespace Tarn
