#pragma once
#include "engine/ui/layout/Box.h"

namespace TarnGUI {

/// Makes a background large enough to cover the screen, whatever its form.
class UIBackgroundSizeAdapter : public Component {
 public:
  /// Defaults to the box on the same object.
  Ref<Box> rect;
  /// The size of the picture as it was drawn, in units.
  glm::vec2 originalSize{1};
  /// Covers `fixedSize` in place of the screen.
  bool useFixedSize = false;
  glm::vec2 fixedSize{1};

  void AdapteSize();
  static float CalcAdaptScale(glm::vec2 screenActiveSize, glm::vec2 itemOriginalSize);
  void SetSize(float scale);

  void Validate() override;
  void OnEnable() override;
};

}  // namespace TarnGUI
