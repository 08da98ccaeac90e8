#pragma once
#include "engine/asset/Asset.h"
#include "engine/audio/SoundFile.h"

/// A sound or a piece of music.
class AudioClip : public Asset {
 public:
  /// From a file in memory. Throws FormatError.
  explicit AudioClip(std::string file);

  /// In seconds.
  double Length() const { return _length; }
  /// Whether it is read from its file while it plays: music as a whole would take much memory and hold up a frame.
  bool IsLong() const;
  const SoundFile::Bytes& File() const { return _file; }

  struct Samples {
    std::vector<short> All;
    int Channels;
    int Rate;
  };
  /// Of a short clip: read when they are first wanted.
  std::shared_ptr<Samples> ReadSamples();

 private:
  SoundFile::Bytes _file;  // none once its samples are read
  std::shared_ptr<Samples> _samples;
  double _length;
};
