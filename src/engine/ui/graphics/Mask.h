#pragma once
#include "engine/render/Rect.h"
#include "engine/ui/layout/Box.h"

/// Clips drawing and touches below it to its rectangle.
class Mask : public Component {
 public:
  /// How near to each side the content fades, instead of ending at once. It is computed for the corners of pictures, so
  /// it is meant for rows of small ones.
  Edges Fade;

  void OnEnable() override;
  void OnDisable() override;
};
