#pragma once
#include "engine/type/Value.h"

/// Some data of its own and some inherited, as the game's components have.
class BenchUnit : public Object {
 public:
  int Code = 1;
  float Speed = 2;
  glm::vec3 Place;
  glm::quat Rotation;
  std::string Name = "unit";
  Ref<BenchUnit> Target;
  bool Alive = true;
  int Add(int a, int b);

 private:
  double _since = 0;
};
class BenchPlane : public BenchUnit {
 public:
  std::vector<int> Weapons = {1, 2, 3};
  int Missiles = 4;
  int Flares = 5;
  float Energy = 6;
  void AssignFrom(const BenchPlane& other);
};

namespace Tarn {
class BenchReplaced {
 public:
  static int Add(int a, int b);
};
}  // namespace Tarn
