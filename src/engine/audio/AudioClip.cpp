#include "engine/audio/AudioClip.h"

#include <AL/al.h>
#include <sndfile.h>

#include "engine/audio/Voice.h"
#include "engine/net/Threads.h"
#include "engine/type/Error.h"

/// A longer clip would hold up a frame.
constexpr double kReadAtOnce = 3;  // seconds

namespace {

/// A sound file in memory.
struct Source {
  explicit Source(const std::string& f) : bytes(f) {
    static SF_VIRTUAL_IO memory = {
        [](void* self) { return static_cast<sf_count_t>(Of(self).bytes.size()); },
        [](sf_count_t offset, int from, void* self) {
          Source& source = Of(self);
          const auto size = static_cast<sf_count_t>(source.bytes.size());
          const sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? source.at : size;
          return source.at = std::clamp<sf_count_t>(base + offset, 0, size);
        },
        [](void* to, sf_count_t count, void* self) {
          Source& source = Of(self);
          count = std::min(count, static_cast<sf_count_t>(source.bytes.size()) - source.at);
          std::memcpy(to, source.bytes.data() + source.at, count);
          source.at += count;
          return count;
        },
        nullptr,
        [](void* self) { return Of(self).at; },
    };
    file = sf_open_virtual(&memory, SFM_READ, &info, this);
  }
  ~Source() { sf_close(file); }
  static Source& Of(void* self) { return *static_cast<Source*>(self); }

  const std::string& bytes;
  sf_count_t at = 0;
  SF_INFO info{};
  SNDFILE* file;
};

}  // namespace

AudioClip::AudioClip(std::string file) : _file(std::move(file)) {
  const Source source(_file);
  if (!source.file) throw FormatError(std::string("This is no sound that can be played: ") + sf_strerror(nullptr));
  if (source.info.channels > 2) throw FormatError("A sound has one or two channels.");
  _channels = source.info.channels;
  _rate = source.info.samplerate;
  _length = static_cast<double>(source.info.frames) / _rate;
}

AudioClip::~AudioClip() {
  if (_buffer && Voice::HasDevice()) alDeleteBuffers(1, &_buffer);
}

void AudioClip::Decode(const std::string& file, Samples& samples) {
  const Source source(file);
  sf_command(source.file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
  samples.All.resize(source.info.frames * source.info.channels);
  sf_readf_short(source.file, samples.All.data(), source.info.frames);  // what is damaged stays silent
  samples.Ready = true;
}

unsigned AudioClip::Buffer() {
  if (!_file.empty()) {
    const std::string file = std::exchange(_file, {});
    if (_length <= kReadAtOnce) {
      Decode(file, *_samples);
    } else {
      StartWorker("sound", [file, samples = _samples] { Decode(file, *samples); });
    }
  }
  if (!_buffer && _samples->Ready) {
    alGenBuffers(1, &_buffer);
    auto& all = _samples->All;
    alBufferData(_buffer, _channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, all.data(),
                 static_cast<ALsizei>(all.size() * sizeof(all[0])), _rate);
    all = {};
  }
  return _buffer;
}

static Ref<AudioClip> Read(AssetFile& file) { return New<AudioClip>(std::move(file.Bytes)); }
static const AssetKind kind(".ogg", Read);
