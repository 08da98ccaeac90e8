#pragma once
#include <string>

#include "engine/object/SceneObject.h"

/// Writes the names of keys, as printed on them, into the text on its object. Letters stand for places, as in `Key`.
class KeyNames : public Component {
 public:
  /// "WASD", "Q, E" or a name with small letters, like "Space", for which there may be a text "KeySpace".
  std::string Keys;
  /// Shown instead to players who use a controller.
  std::string Button;

  void OnEnable() override;
  /// The same names, for a text that tells the player what to press.
  static std::string Of(const std::string& keys, const std::string& button);
};
