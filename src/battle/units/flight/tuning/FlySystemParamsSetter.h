#pragma once
#include "engine/type/Object.h"

class FlyController;

/// Gives the player's flight its numbers.
class FlySystemParamsSetter {
 public:
  /// Takes the numbers from the design files; each record reads its file once.
  static void ApplyArgsFromConfigFile(const Ref<FlyController>& controller);
  /// Lets the content's script set the numbers for the plane. Called at each of its starts.
  static void ApplyDynamicArgs(const Ref<FlyController>& controller);
};
