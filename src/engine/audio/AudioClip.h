#pragma once
#include "engine/asset/Asset.h"
#include "engine/audio/SoundFile.h"

/// A sound or a piece of music.
class AudioClip : public Asset {
 public:
  /// From a file in memory. Throws FormatError.
  explicit AudioClip(std::string file);
  ~AudioClip() override;

  /// In seconds.
  double Length() const { return _length; }
  /// Music would take much memory and hold up a frame: it is read while it plays, see `Stream`.
  bool IsLong() const;
  const SoundFile::Bytes& File() const { return _file; }
  /// The samples of a short clip on the sound device.
  unsigned Buffer();

 private:
  SoundFile::Bytes _file;  // none once it lies on the device
  double _length;
  unsigned _buffer = 0;
};
