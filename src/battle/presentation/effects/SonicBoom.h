#pragma once
#include "engine/object/SceneObject.h"

/// The cloud around a plane that breaks the sound barrier.
class SonicBoom : public Component {
 public:
  /// It comes a little after the main one.
  void SetSubsidiary(bool isSubsidiary);
};
