#pragma once
#include "engine/ui/graphics/Graphic.h"

/// Drawn over its object and all below it, beside the object's own graphic. It catches no touches. An object has one at
/// most.
class Cover : public Graphic {
 public:
  Cover();
  void OnEnable() override;
  void OnDisable() override;
};
