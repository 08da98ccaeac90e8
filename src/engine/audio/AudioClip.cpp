#include "engine/audio/AudioClip.h"

#include <AL/al.h>

#include "engine/audio/Voice.h"
#include "engine/type/Error.h"

AudioClip::AudioClip(std::string file) : _file(std::make_shared<const std::string>(std::move(file))) {
  const SoundFile sound(_file);
  if (sound.Channels() > 2) throw FormatError("A sound has one or two channels.");
  _length = sound.Length();
}
AudioClip::~AudioClip() {
  if (_buffer && Voice::HasDevice()) alDeleteBuffers(1, &_buffer);
}

bool AudioClip::IsLong() const { return _length > 3; }

unsigned AudioClip::Buffer() {
  if (_buffer) return _buffer;
  SoundFile sound(std::exchange(_file, nullptr));
  std::vector<short> samples(sound.Frames() * sound.Channels());  // what is damaged stays silent
  sound.Read(samples.data(), sound.Frames());
  alGenBuffers(1, &_buffer);
  alBufferData(_buffer, sound.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, samples.data(),
               static_cast<ALsizei>(samples.size() * sizeof(samples[0])), sound.Rate());
  return _buffer;
}

static Ref<AudioClip> Read(AssetFile& file) { return New<AudioClip>(std::move(file.Bytes)); }
static const AssetKind kind(".ogg", Read);
