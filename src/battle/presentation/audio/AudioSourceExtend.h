#pragma once
#include "engine/audio/AudioSource.h"

/// Beside a sound source: mutes it while the battle is paused.
class AudioSourceExtend : public Component {
 public:
  void TurnAudio(bool on);

  void Awake() override;
  void Start() override;

 private:
  Ref<AudioSource> audioSource;
};
