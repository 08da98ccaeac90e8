#pragma once
#include <memory>

#include "engine/audio/SoundFile.h"

/// Plays a long clip on a source of the sound device. A thread of its own reads on meanwhile, so that music does not
/// falter while a scene is loaded.
class Stream {
 public:
  /// From then on the device's source is the stream's, and ends with it.
  Stream(unsigned source, SoundFile::Bytes file, double position, bool loops);
  Stream(const Stream&) = delete;
  ~Stream();

  void SetLoops(bool loops);
  void Pause();
  void Resume();
  /// It has read to the end, and will fall silent by itself.
  bool Ends() const;

 private:
  struct State;
  const std::shared_ptr<State> _state;
};
