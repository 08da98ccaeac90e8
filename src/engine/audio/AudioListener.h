#pragma once
#include "engine/object/SceneObject.h"

/// Hears what plays. A scene has one, usually on its camera, and interface sounds play on the same object.
class AudioListener : public Component {
 public:
  /// The volume of all sounds: 0..1.
  static inline float Volume = 1;
  /// The listener that was enabled last, as a new scene opens beside the one before it. None when there is none.
  static Ref<AudioListener> Current();

  void OnEnable() override;
  void OnDisable() override;
};
