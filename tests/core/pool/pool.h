#pragma once
#include "engine/object/SceneObject.h"

namespace Tarn {

/// Counts how often it was switched on.
class TestBullet : public Component {
 public:
  int Shots = 0;

  void OnEnable() override;
  void Update() override;
};

}  // namespace Tarn
