#pragma once
#include <sndfile.h>

#include <memory>
#include <string>

/// Reads the samples of a sound file that lies in memory.
class SoundFile {
 public:
  using Bytes = std::shared_ptr<const std::string>;
  /// Throws FormatError.
  explicit SoundFile(Bytes bytes);
  SoundFile(const SoundFile&) = delete;
  ~SoundFile() { sf_close(_file); }

  int Channels() const { return _info.channels; }
  /// Frames a second; a frame has one sample of each channel.
  int Rate() const { return _info.samplerate; }
  size_t Frames() const { return _info.frames; }
  double Length() const { return static_cast<double>(_info.frames) / _info.samplerate; }

  void Seek(double seconds);
  /// Reads the next frames. Gives how many there were: fewer at the end, and where the file is damaged.
  size_t Read(short* samples, size_t frames);

 private:
  const Bytes _bytes;
  sf_count_t _at = 0;
  SF_INFO _info{};
  SNDFILE* _file;
};
