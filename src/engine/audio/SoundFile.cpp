#include "engine/audio/SoundFile.h"

#include "engine/type/Error.h"

SoundFile::SoundFile(Bytes bytes) : _bytes(std::move(bytes)) {
  static constexpr auto self = [](void* file) -> SoundFile& { return *static_cast<SoundFile*>(file); };
  static SF_VIRTUAL_IO memory = {
      [](void* file) { return static_cast<sf_count_t>(self(file)._bytes->size()); },
      [](sf_count_t offset, int from, void* file) {
        const auto size = static_cast<sf_count_t>(self(file)._bytes->size());
        const sf_count_t base = from == SEEK_SET ? 0 : from == SEEK_CUR ? self(file)._at : size;
        return self(file)._at = std::clamp<sf_count_t>(base + offset, 0, size);
      },
      [](void* to, sf_count_t count, void* file) {
        sf_count_t& at = self(file)._at;
        count = std::min(count, static_cast<sf_count_t>(self(file)._bytes->size()) - at);
        std::memcpy(to, self(file)._bytes->data() + at, count);
        at += count;
        return count;
      },
      nullptr,
      [](void* file) { return self(file)._at; },
  };
  _file = sf_open_virtual(&memory, SFM_READ, &_info, this);
  if (!_file) throw FormatError(std::string("This is no sound that can be played: ") + sf_strerror(nullptr));
  sf_command(_file, SFC_SET_CLIPPING, nullptr, SF_TRUE);
}

void SoundFile::Seek(double seconds) {
  sf_seek(_file, std::clamp<sf_count_t>(std::llround(seconds * Rate()), 0, _info.frames), SEEK_SET);
}
size_t SoundFile::Read(short* samples, size_t frames) {
  return std::max<sf_count_t>(0, sf_readf_short(_file, samples, static_cast<sf_count_t>(frames)));
}
