#pragma once
#include <atomic>
#include <memory>
#include <vector>

#include "engine/asset/Asset.h"

/// A sound or a piece of music.
class AudioClip : public Asset {
 public:
  /// From a file in memory. Throws FormatError.
  explicit AudioClip(std::string file);
  ~AudioClip() override;

  /// In seconds.
  double Length() const { return _length; }
  /// The samples on the sound device. Long clips are read beside the main thread when they are first wanted; until then
  /// it is 0.
  unsigned Buffer();

 private:
  struct Samples {
    std::vector<short> All;
    std::atomic<bool> Ready = false;
  };

  static void Decode(const std::string& file, Samples& samples);

  std::string _file;  // empty once it is being read
  std::shared_ptr<Samples> _samples = std::make_shared<Samples>();
  int _channels;
  int _rate;
  double _length;
  unsigned _buffer = 0;
};
