#pragma once
#include "engine/object/SceneObject.h"

namespace TarnGUI {

/// Where the player chooses the region to play in.
class SelectServerPage : public Component {
 public:
  /// The player starts.
  Action<> StartAction;
};

}  // namespace TarnGUI
