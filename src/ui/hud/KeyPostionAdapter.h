#pragma once
#include "engine/ui/layout/Box.h"

/// Puts a control of the battle's page where the player wants it.
class KeyPostionAdapter : public Component {
 public:
  /// "Cannon", "Missile" and so on: see `LocalSettings`.
  std::string key;
  /// That of its own object, unless it is set.
  Ref<Box> rect;

  void ApplySettings();

  void Awake() override;
};
