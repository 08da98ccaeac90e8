#pragma once

namespace Tarn {

/// Numbers that follow from their seed, the same here and on the server: they decide rewards.
class RandomGen {
 public:
  explicit RandomGen(int randomSeed);

  /// Below a million; negative after a negative seed. All three methods take the next number of the same sequence.
  int GetNext();
  int GetNext0_100();
  /// In hundredths.
  float GetNext0_1();

 private:
  int curValue;
  int flag = 0;  // how many numbers it has given
};

}  // namespace Tarn
