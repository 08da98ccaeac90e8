#pragma once
#include "engine/audio/AudioClip.h"

/// One sound on the device. Without a device it is silent.
class Voice {
 public:
  /// Whether a device is opened at the first sound. Tests and headless runs leave it closed.
  static bool Audible;
  static bool HasDevice();

  Voice() = default;
  Voice(Voice&& other) noexcept;
  Voice& operator=(Voice&& other) noexcept;
  ~Voice() { Stop(); }

  /// Begins at a position, as soon as the clip can be heard; then it only takes the other changes.
  void Play(const Ref<AudioClip>& clip, double position, float volume, float pitch, bool loops);
  void Pause();
  void Stop();
  /// The device is a little behind: it plays to the end without us.
  void SoundOut();
  /// Frees the voices that have sounded out.
  static void TidyUp();

 private:
  unsigned _source = 0;
  Ref<AudioClip> _clip;
};
