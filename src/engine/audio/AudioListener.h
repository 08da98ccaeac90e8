#pragma once
#include "engine/object/SceneObject.h"

/// Hears what plays. A scene has one, usually on its camera, and interface sounds play on the same object.
class AudioListener : public Component {
 public:
  /// Of everything: 0..1.
  static inline float Volume = 1;
};
