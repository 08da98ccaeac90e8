#pragma once
#include "engine/ui/layout/Box.h"

namespace TarnGUI {

/// Puts a control of the battle's page where the player wants it.
class KeyPostionAdapter : public Component {
 public:
  /// "Cannon", "Missile" and so on: see `LocalSettings`.
  std::string key;
  /// That of its own object, unless it is set.
  Ref<Box> rect;

  void ApplySettings();
  /// Not beyond the edge, where the window is smaller than the one in which the player has placed it.
  static void Place(Box& box, glm::vec2 position);

  void Awake() override;
};

}  // namespace TarnGUI
