#pragma once
#include "ui/hud/markers/Arrow.h"

class Warship;

/// Points to a warship.
class ShipArrow : public Arrow {
 public:
  static constexpr int LateOrder = 100;

  Ref<SceneObject> WhatIconBg;  // what it points to

  void SetUpRadarArrow(const Ref<Warship>& warship);

  void LateUpdate() override;

 private:
  Ref<Warship> _warship;
};
