#pragma once
#include "core/MonoSingleton.h"

/// Converts between pixels of the screen and units of the interface, which count from the middle. It must stand below
/// the canvas.
class ScreenHelper : public MonoSingleton<ScreenHelper> {
 public:
  /// Units for each pixel, and the reverse.
  float ScreenToUIScale = 1, UIToScreenScale = 1;
  /// In units.
  glm::vec2 UISize{0};
  // In pixels.
  glm::vec2 ScreenSize{0};
  glm::vec3 ScreenCenter{0};

  glm::vec2 ScreenToUISpace(glm::vec2 position) const;
  glm::vec2 UIToScreenSpace(glm::vec2 position) const;
  /// From shares of the screen, 0..1.
  glm::vec2 ViewToUISpace(glm::vec2 position) const;

  void Update() override;

 protected:
  void Construct() override;

 private:
  double _lastUpdateTime = 0;
};
