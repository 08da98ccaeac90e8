#include "engine/audio/AudioSource.h"

#include "engine/audio/AudioListener.h"
#include "engine/object/DeviceClock.h"
#include "engine/object/Frame.h"
#include "engine/object/Tasks.h"

static std::vector<Ref<AudioSource>>& Playing() {
  static auto* sources = new std::vector<Ref<AudioSource>>;
  return *sources;
}
// Before the updates, which ask what still plays.
static const bool soundsJoined = (Frame::Join(Frame::Place::Input, &AudioSource::MoveAll), true);

void AudioSource::MoveAll() {
  std::erase_if(Playing(), [now = DeviceClock::Now()](const Ref<AudioSource>& source) {
    if (source) source->Move(now);
    return !source || source->_sounds.empty();
  });
}

void AudioSource::Play() {
  if (!_paused) {
    std::erase_if(_sounds, std::mem_fn(&Sound::IsOwn));
    return Begin(Clip, 1, true);
  }
  _paused = false;
  for (Sound& sound : _sounds) sound.Since = DeviceClock::Now();
  Move(DeviceClock::Now());
}
void AudioSource::PlayOnce(const Ref<AudioClip>& clip, float volume) { Begin(clip, volume, false); }

void AudioSource::Begin(const Ref<AudioClip>& clip, float volume, bool isOwn) {
  if (!clip || clip->Length() <= 0 || !ActiveAndEnabled()) return;
  if (!std::ranges::count(Playing(), Ref(this))) Playing().push_back(this);
  const double now = DeviceClock::Now();  // read once, so that the clip begins at 0: else it would fade in
  _sounds.push_back({clip, std::clamp(volume, 0.f, 1.f), isOwn, 0, now});
  if (!_paused) Move(_sounds.back(), now);
}

void AudioSource::Pause() {
  if (!IsPlaying()) return;
  Move(DeviceClock::Now());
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
  Voice::Tone tone = Heard(sound.Volume);
  tone.Loops = sound.IsOwn && Loop;
  const double length = sound.Clip->Length();
  sound.Position += (now - std::exchange(sound.Since, now)) * tone.Pitch;
  if (tone.Loops) sound.Position = std::fmod(sound.Position, length);
  if (!tone.Loops && sound.Position + Tasks::kRounding >= length) return false;
  sound.Output.Play(*sound.Clip, sound.Position, tone);
  return true;
}

Voice::Tone AudioSource::Heard(float volume) const {
  Voice::Tone tone{.Volume = volume * std::clamp(Volume, 0.f, 1.f) * std::clamp(AudioListener::Volume, 0.f, 1.f),
                   .Pitch = std::clamp(Pitch, 0.f, 3.f)};
  if (Mute) tone.Volume = 0;
  if (MaxDistance <= 0 || tone.Volume <= 0) return tone;

  const auto listener = AudioListener::Current();
  if (!listener) return {.Volume = 0, .Pitch = tone.Pitch};
  const glm::vec3 way = Owner().Position() - listener->Owner().Position();
  const float distance = glm::length(way);
  const float nearness =
      1 - std::clamp((distance - MinDistance) / std::max(MaxDistance - MinDistance, 1e-3f), 0.f, 1.f);
  tone.Volume *= nearness * nearness * nearness;  // as outdoors, most of the volume is lost near the source
  if (distance > 0) tone.Side = listener->Owner().DirectionToLocal(way / distance).x;
  return tone;
}

void AudioSource::OnEnable() {
  if (AutoPlay) Play();
}
void AudioSource::OnDisable() { Stop(); }
