#include "engine/audio/PlayingSound.h"

PlayingSound::PlayingSound(AudioClip& clip, double position)
    : _position(position),
      _length(clip.Length()),
      _fadeTime(clip.IsLong() ? 0.7f : 0.02f),  // seconds; music needs longer, or it would seem to break off
      _begins(position == 0) {
  if (clip.IsLong()) {
    _file = std::make_unique<SoundFile>(clip.File());
    _file->Seek(position);
    _samples = std::make_shared<AudioClip::Samples>(std::vector<short>(), _file->Channels(), _file->Rate());
  } else {
    _samples = clip.ReadSamples();
    _at = static_cast<size_t>(position * _samples->Rate) * _samples->Channels;
  }
}

bool PlayingSound::Mix(std::span<glm::vec2> frames) {
  const Ending ending = Ends;
  // The main thread counts by its own clock, so another cycle may have begun here before the end was told.
  const bool fades = ending == Ending::Fade || (ending == Ending::AfterThisCycle && _position < _length / 2);
  const float fade = fades ? 1 / (_fadeTime * kRate) : 0;

  const glm::vec2 volume = Paused ? glm::vec2(0) : glm::vec2(Left.load(), Right.load());
  if (std::exchange(_begins, false)) {
    if (!Next(_to)) return false;
    _between = 0;
    constexpr float kSilent = 0.01f;  // a loop may begin in the middle of a wave: that would click
    if (std::max(std::abs(_to.x), std::abs(_to.y)) < kSilent) _volume = volume;
  }
  if (Paused && _volume == volume) return !fades;
  const glm::vec2 change = (volume - _volume) / static_cast<float>(frames.size());

  const double step = static_cast<double>(Pitch) * _samples->Rate / kRate;
  for (glm::vec2& frame : frames) {
    for (; _between >= 1; _between--) {
      _from = _to;
      if (!Next(_to)) return false;
    }
    frame += (_from + (_to - _from) * static_cast<float>(_between)) * _volume * _fade;
    _between += step;
    _volume += change;
    _fade -= fade;
    if (_fade <= 0) return false;
  }
  _volume = volume;
  return true;
}

bool PlayingSound::Next(glm::vec2& frame) {
  if (_at >= _samples->All.size() && !NextPiece()) return false;
  const short* const samples = &_samples->All[_at];
  frame = glm::vec2(samples[0], samples[_samples->Channels - 1]) / 32768.f;
  _at += _samples->Channels;
  _position += 1. / _samples->Rate;
  return true;
}

/// In a loop the beginning follows the end without a gap.
bool PlayingSound::NextPiece() {
  const auto read = [this] {
    if (!_file) return false;
    _samples->All.resize(4096 * _samples->Channels);
    _samples->All.resize(_file->Read(_samples->All.data(), 4096) * _samples->Channels);
    return !_samples->All.empty();
  };
  _at = 0;
  if (read()) return true;
  if (!Loops || Ends == Ending::AfterThisCycle) return false;
  _position = 0;
  if (!_file) return !_samples->All.empty();
  _file->Seek(0);
  return read();
}
