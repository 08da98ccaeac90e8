#pragma once
#include "engine/object/SceneObject.h"

/// The smoke that a missile leaves behind.
class MissileChunk : public Component {
 public:
  void Init(const Ref<SceneObject>& parent);
  /// The missile is gone: the smoke flies on for as long as it lasts.
  void DelayDestroy(float speed);
};
