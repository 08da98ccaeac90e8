#pragma once
#include "engine/type/Object.h"

namespace Tarn {
class Adder : public Object {
 public:
  int Count = 0;
  int Add(int a, int b);
};
}  // namespace Tarn
