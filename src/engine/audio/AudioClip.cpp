#include "engine/audio/AudioClip.h"

#include "engine/type/Error.h"

AudioClip::AudioClip(std::string file) : _file(std::make_shared<const std::string>(std::move(file))) {
  const SoundFile sound(_file);
  if (sound.Channels() > 2) throw FormatError("A sound has one or two channels.");
  _length = sound.Length();
}

bool AudioClip::IsLong() const { return _length > 3; }

std::shared_ptr<AudioClip::Samples> AudioClip::ReadSamples() {
  if (!_samples) {
    SoundFile sound(std::exchange(_file, nullptr));
    _samples = std::make_shared<Samples>(std::vector<short>(sound.Frames() * sound.Channels()), sound.Channels(),
                                         sound.Rate());
    sound.Read(_samples->All.data(), sound.Frames());  // what is damaged stays silent
  }
  return _samples;
}

static Ref<AudioClip> Read(AssetFile& file) { return New<AudioClip>(std::move(file.Bytes)); }
static const AssetKind kind(".ogg", Read);
