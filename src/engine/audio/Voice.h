#pragma once
#include <glm/vec3.hpp>

#include "engine/audio/AudioClip.h"

/// One sound on the device. Without a device it is silent.
class Voice {
 public:
  /// Whether a device is opened at the first sound. Tests and headless runs leave it closed.
  static bool Audible;
  static bool HasDevice();

  Voice();
  Voice(Voice&& other) noexcept;
  Voice& operator=(Voice&& other) noexcept;
  ~Voice();

  struct Tone {
    float Volume = 1;
    float Pitch = 1;
    bool Loops = false;
    /// From where the listener hears it: right, up, ahead. Zero is everywhere; so is every clip with two channels.
    glm::vec3 Direction{0};
  };
  /// Begins at a position; from then on it only takes the changes of tone. Nothing plays what nobody would hear.
  void Play(const Ref<AudioClip>& clip, double position, const Tone& tone);
  void Pause();
  void Stop();
  /// The device is a little behind: it plays to the end without us.
  void SoundOut();
  /// Frees the voices that have sounded out.
  static void TidyUp();

 private:
  struct Output;
  void LetGo(double fadeTime, double rest);

  std::unique_ptr<Output> _output;
};
