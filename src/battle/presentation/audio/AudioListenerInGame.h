#pragma once
#include "core/MonoSingleton.h"
#include "engine/audio/AudioListener.h"

/// Keeps the listener on the camera through which the battle is seen.
class AudioListenerInGame : public MonoSingleton<AudioListenerInGame> {
 public:
  void SwitchAudioListener(bool enable);
  /// Within a second all falls silent, until this object goes.
  void FadeOut();

  void Update() override;

 protected:
  void Construct() override;
  void Release() override;

 private:
  Routine Fade();

  Ref<AudioListener> audioListener;
  glm::vec3 audioListenerInitPosition{0};
};
