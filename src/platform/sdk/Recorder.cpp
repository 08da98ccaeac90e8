#include "platform/sdk/Recorder.h"

Ref<Recorder>& Recorder::Inst() {
  static auto& recorder = *new Ref<Recorder>(New<DesktopRecorder>());
  return recorder;
}
