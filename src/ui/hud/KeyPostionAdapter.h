#pragma once
#include "engine/ui/layout/Box.h"

namespace TarnGUI {

/// Puts a control of the battle's page where the player wants it.
class KeyPostionAdapter : public Component {
 public:
  /// "Cannon", "Missile" and so on: see `LocalSettings`.
  std::string key;
  /// Defaults to the box on the same object.
  Ref<Box> rect;

  void ApplySettings();
  /// Keeps the control on the screen if the window has become smaller since the player placed it.
  static void Place(Box& box, glm::vec2 position);

  void Awake() override;
};

}  // namespace TarnGUI
