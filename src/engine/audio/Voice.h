#pragma once
#include "engine/audio/PlayingSound.h"

/// One sound on the device. Without a device it is silent.
class Voice {
 public:
  /// Whether a device is opened at the first sound. Tests and headless runs leave it closed.
  static bool Audible;
  /// Whether the device is open by now. Sounds that loop are heard from then on.
  static bool HasDevice();

  Voice() = default;
  Voice(Voice&& other) noexcept { *this = std::move(other); }
  Voice& operator=(Voice&& other) noexcept {
    std::swap(_sound, other._sound);
    return *this;
  }
  ~Voice() { Stop(); }

  struct Tone {
    float Volume = 1;
    float Pitch = 1;
    bool Loops = false;
    float Side = 0;  // where it is heard: -1 is left, 1 is right
  };
  /// Called in each frame: it begins at `position`, then only changes its tone. What nobody would hear isn't played.
  void Play(AudioClip& clip, double position, const Tone& tone);
  void Pause();
  void Stop();
  /// Lets the sound end by itself: the device is a little behind the game, and still plays the rest.
  void SoundOut();

 private:
  void End(PlayingSound::Ending how);

  std::shared_ptr<PlayingSound> _sound;
};
