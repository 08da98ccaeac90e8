/*
 * Steps a sequence that depends only on the seed and on how many numbers were taken.
 */
#include "core/math/RandomGen.h"

namespace Tarn {

constexpr int kRange = 1'000'000;

RandomGen::RandomGen(int randomSeed) : curValue(randomSeed % kRange) {}

int RandomGen::GetNext() {
  // Seed 1 gives 0 + 9 + 8 = 17, then 1 + 153 + 8 = 162.
  curValue = (flag++ + 9 * curValue + 8) % kRange;
  return curValue;
}
int RandomGen::GetNext0_100() { return GetNext() % 100; }
float RandomGen::GetNext0_1() { return static_cast<float>(GetNext0_100()) * 0.01f; }

}  // namespace Tarn
