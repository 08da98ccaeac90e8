#pragma once
#include "engine/object/SceneObject.h"

/// Hears what plays. A scene has one, usually on its camera, and interface sounds play on the same object.
class AudioListener : public Component {
 public:
  /// Of everything: 0..1.
  static inline float Volume = 1;
  /// The one that was enabled last, as a new scene opens beside the one before it. None when nobody listens.
  static Ref<AudioListener> Current();

  void OnEnable() override;
  void OnDisable() override;
};
