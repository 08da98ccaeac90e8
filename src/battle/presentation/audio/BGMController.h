#pragma once
#include <string>

#include "core/MonoSingleton.h"
#include "engine/audio/AudioSource.h"

/// Plays the music, one piece at a time, on the sound source of its object. When the player has switched music off, it
/// goes on unheard.
class BGMController : public MonoSingleton<BGMController> {
 public:
  /// By its sound id: see `UnitsAudioHelper`.
  void PlayMusic(const std::string& name);
  void PlayLoginMenuMusic();
  void PlayMainMenuMusic();
  void PlayAirportMusic();
  /// The music of the present mode.
  void PlayInGameMusic();
  void FadeOut();
  void OnSwitchMusic(bool val);

 protected:
  void Construct() override;

 private:
  Routine Fade();

  Ref<AudioSource> audioSource;
  TaskHandle _fade;
};
