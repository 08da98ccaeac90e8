#include "core/time/TimeEx.h"

#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

namespace Tarn {

static void SetScale(float scale, bool paused) {
  if (!Approximately(Clock::Scale, scale)) Messenger::Broadcast("ManualPauseGame", paused);
  Clock::Scale = scale;
}
void TimeEx::PauseTime() { SetScale(PAUSE_SCALE, true); }
void TimeEx::ResumeTime() { SetScale(RESUME_SCALE, false); }
bool TimeEx::IsPaused() { return std::abs(Clock::Scale) < 0.0001f; }

}  // namespace Tarn
