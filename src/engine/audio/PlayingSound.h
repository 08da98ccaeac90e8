#pragma once
#include <atomic>
#include <glm/vec2.hpp>
#include <span>

#include "engine/audio/AudioClip.h"

/// One sound on its way to the sound device, whose thread mixes it. The main thread says how it should be heard.
class PlayingSound {
 public:
  static constexpr int kRate = 44100;  // of what is mixed

  PlayingSound(AudioClip& clip, double position);

  // ---- for the main thread; each change is spread over one mix, so that nothing clicks
  std::atomic<float> Left = 0, Right = 0;
  std::atomic<float> Pitch = 1;
  std::atomic<bool> Loops = false;
  std::atomic<bool> Paused = false;
  enum class Ending : uint8_t { None, AfterThisCycle, Fade };
  std::atomic<Ending> Ends = Ending::None;

  // ---- for the device's thread
  /// Adds itself to the frames, left and right. False once it is over.
  bool Mix(std::span<glm::vec2> frames);

 private:
  bool Next(glm::vec2& frame);
  bool NextPiece();

  std::unique_ptr<SoundFile> _file;              // of a long clip
  std::shared_ptr<AudioClip::Samples> _samples;  // all of a short one, or the present piece
  size_t _at = 0;                                // in the samples
  double _position;                              // in this cycle, in seconds
  const double _length;
  const float _fadeTime;

  // For the values between two frames of the clip.
  glm::vec2 _from{0}, _to{0};
  double _between = 1;

  glm::vec2 _volume{0};
  float _fade = 1;
  bool _begins;
};
