#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioListener.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Tasks.h"

static std::vector<Ref<AudioSource>>& Playing() {
  static auto* sources = new std::vector<Ref<AudioSource>>;
  return *sources;
}
// Before the updates, which ask what still plays.
static const bool joined = (Frame::Join(Frame::Place::Input, &AudioSource::MoveAll), true);

void AudioSource::MoveAll() {
  std::erase_if(Playing(), [now = Clock::Real()](const Ref<AudioSource>& source) {
    if (source) source->Move(now);
    return !source || source->_sounds.empty();
  });
  Voice::TidyUp();
}

void AudioSource::Play() {
  if (!_paused) {
    std::erase_if(_sounds, &Sound::IsOwn);
    return Begin(Clip, 1, true);
  }
  _paused = false;
  for (Sound& sound : _sounds) sound.Since = Clock::Real();
  Move(Clock::Real());
}
void AudioSource::PlayOnce(const Ref<AudioClip>& clip, float volume) { Begin(clip, volume, false); }

void AudioSource::Begin(const Ref<AudioClip>& clip, float volume, bool isOwn) {
  if (!clip || clip->Length() <= 0 || !ActiveAndEnabled()) return;
  if (!std::ranges::count(Playing(), Ref(this))) Playing().push_back(this);
  _sounds.push_back({clip, std::clamp(volume, 0.f, 1.f), isOwn, 0, Clock::Real()});
  if (!_paused) Move(_sounds.back(), Clock::Real());
}

void AudioSource::Pause() {
  if (!IsPlaying()) return;
  Move(Clock::Real());
  _paused = true;
  for (Sound& sound : _sounds) sound.Output.Pause();
}
void AudioSource::Stop() {
  _sounds.clear();
  _paused = false;
}

void AudioSource::Move(double now) {
  if (_paused) return;
  std::erase_if(_sounds, [&](Sound& sound) {
    const bool ends = !Move(sound, now);
    if (ends) sound.Output.SoundOut();
    return ends;
  });
}

bool AudioSource::Move(Sound& sound, double now) const {
  const float pitch = std::clamp(Pitch, 0.f, 3.f);
  const bool loops = sound.IsOwn && Loop;
  const double length = sound.Clip->Length();
  sound.Position += (now - std::exchange(sound.Since, now)) * pitch;
  if (loops) sound.Position = std::fmod(sound.Position, length);
  if (sound.Position + Tasks::kRounding >= length) return false;
  const float volume =
      Mute ? 0 : sound.Volume * std::clamp(Volume, 0.f, 1.f) * std::clamp(AudioListener::Volume, 0.f, 1.f);
  sound.Output.Play(sound.Clip, sound.Position, volume, pitch, loops);
  return true;
}

void AudioSource::OnEnable() {
  if (AutoPlay) Play();
}
void AudioSource::OnDisable() { Stop(); }
