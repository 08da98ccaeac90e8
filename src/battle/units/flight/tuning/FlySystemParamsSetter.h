#pragma once
#include "engine/type/Object.h"

class FlyController;

/// Gives the player's flight its numbers.
class FlySystemParamsSetter {
 public:
  /// From the design files; each record reads its file once.
  static void ApplyArgsFromConfigFile(const Ref<FlyController>& controller);
  /// By the content's script, which knows the plane: at each of its starts.
  static void ApplyDynamicArgs(const Ref<FlyController>& controller);
};
