#pragma once
#include <string>

#include "engine/object/SceneObject.h"

/// Names keys in the text of its object, by what is printed on them. Letters stand for their places, as in `Key`.
class KeyNames : public Component {
 public:
  /// "WASD" or "Q, E"; names have small letters, as "Space", and differ where there is a text "KeySpace".
  std::string Keys;
  /// What whoever plays with a controller presses instead.
  std::string Button;

  void OnEnable() override;
};
