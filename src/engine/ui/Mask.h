#pragma once
#include "engine/ui/Box.h"

/// Clips drawing and touches below it to its rectangle.
class Mask : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;
};
