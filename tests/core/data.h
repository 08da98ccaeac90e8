#pragma once
#include "core/math/Threshold.h"
#include "engine/object/Component.h"
#include "engine/object/KeyCurve.h"

class TestDials : public Component {
 public:
  int Count = 1;
  float Speed = 2.5f;
  std::string Name = "Falke";
  glm::vec3 Place{1, 2, 3};
  glm::vec4 Area{1, 2, 3, 4};
  Threshold Range{1, 4};
  KeyCurve Curve;
  std::vector<int> List{1, 2};
  Ref<TestDials> Other;

 private:
  int _hidden = 7;
};

class TestMoreDials : public TestDials {
 public:
  static inline int Most = 9;
  bool Extra = true;
};
