#pragma once
#include "engine/type/Func.h"
#include "engine/type/Object.h"

/// The device's service that records what the player sees. It leaves each video as an ".mp4" file below the folder
/// "sessions" of the cache.
class Recorder : public Object {
 public:
  /// The one in use: a desktop's, unless another system or a test has put its own here.
  static Ref<Recorder>& Inst();

  virtual void Init() = 0;
  virtual bool IsSupported() const = 0;
  virtual bool IsRecordingSupported() const = 0;
  virtual bool IsReady() const = 0;  // to start
  virtual bool IsRecording() const = 0;
  virtual void Start() = 0;
  virtual void Stop() = 0;

  Event<> Started, Stopped;
};

/// Records nothing: desktops have programs for that.
class DesktopRecorder : public Recorder {
 public:
  void Init() override {}
  bool IsSupported() const override { return false; }
  bool IsRecordingSupported() const override { return false; }
  bool IsReady() const override { return false; }
  bool IsRecording() const override { return false; }
  void Start() override {}
  void Stop() override {}
};
