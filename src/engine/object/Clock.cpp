#include "engine/object/Clock.h"

#include <chrono>
#include <ctime>

#include "engine/object/DeviceClock.h"
#include "engine/object/SinceBoot.h"

float Clock::Scale = 1;

namespace {

constexpr double kLongestFrame = 0.1;  // seconds
constexpr double kHang = 0.2;          // what a frame takes beyond this is left out: the game goes on where it was
constexpr float kFastest = 100;        // the highest scale, so that every frame ends whatever is set
constexpr double kFixedStep = 0.02;    // exactly, unlike the float: steps are counted in it for hours
constexpr int kMostFixedSteps = 5;

double DeviceTime() {
  static const double start = SinceBoot();
  return SinceBoot() - start;
}

double frameBegan = 0;  // by the device's clock
double counted = 0;     // how much of that time frames have counted
bool decided = false;   // whether this frame's length was given
double ahead = 0;       // of the device's time, through lengths that were given
double lead = 0;        // that `SetLead` has added

double real = 0;
double game = 0;
float frame = 0;
float unscaledFrame = 0;
float frameScale = 1;
int frameCount = 0;

struct Calendar {
  DateTime began;
  double since;  // by the device's clock
  double zone;
};
std::optional<Calendar> calendar;  // none: the device's

int64_t fixedSteps = 0;  // that have run or were skipped
bool inFixedStep = false;

/// How many seconds a frame counts when the device has taken `passed` seconds since the last one.
double Smooth(double passed) {
  static std::array<double, 10> last{};
  static size_t next = 0;
  static double behind = 0;  // seconds that have passed, and that no frame has counted yet
  passed = std::min(passed, kHang);
  last[next++ % last.size()] = passed;

  // Frames in which something was loaded are left out: they would speed up all that follow.
  auto sorted = last;
  std::ranges::sort(sorted);
  const double usual = sorted[sorted.size() / 2];
  double sum = 0, count = 0;
  for (const double each : last) {
    if (each > usual * 2) continue;
    sum += each;
    count++;
  }
  const double mean = usual > 0 ? sum / count : passed;

  // Several long frames may follow each other: up to `kMostBehind` none of their time is lost.
  constexpr double kMakesUp = 0.4, kMostBehind = 0.8, kMostAhead = 0.25;  // seconds
  const double seconds = std::min(mean * (1 + behind / kMakesUp), kLongestFrame);
  behind = std::clamp(behind + passed - seconds, -kMostAhead, kMostBehind);
  return seconds;
}

void Begin(double seconds) {
  frameCount++;
  unscaledFrame = static_cast<float>(seconds);
  frameScale = Clock::Scale > 0 ? std::min(Clock::Scale, kFastest) : 0;  // 0 also when it is no number
  const double scaled = seconds * static_cast<double>(frameScale);
  frame = static_cast<float>(scaled);
  game += scaled;
  real += seconds;
}

/// The device's clock at this moment. It stands still in a frame whose length was given.
double Now() { return decided ? frameBegan : DeviceTime() + ahead; }

}  // namespace

double DeviceClock::Now() { return frameBegan; }
void DeviceClock::Pass(double seconds) {
  decided = true;
  frameBegan += seconds;
  ahead = frameBegan - DeviceTime();
}

void Clock::BeginFrame() {
  if (frameBegan == counted) {  // no length was given
    decided = false;
    frameBegan = Now();
  }
  Begin(Smooth(frameBegan - std::exchange(counted, frameBegan)));
}
void Clock::BeginFrame(double seconds) {
  DeviceClock::Pass(seconds);
  counted = frameBegan;
  Begin(seconds);
}

double Clock::Real() { return real; }
double Clock::Spent() { return ::Now() - frameBegan; }
double Clock::Game() { return inFixedStep ? static_cast<double>(fixedSteps) * kFixedStep : game; }
float Clock::Frame() { return inFixedStep ? FixedStep : frame; }
float Clock::UnscaledFrame() { return unscaledFrame; }
int Clock::FrameCount() { return frameCount; }

double Clock::Lead() { return Now() - DeviceTime() + lead; }
void Clock::SetLead(double seconds) { lead += seconds - Lead(); }

DateTime Clock::Universal() {
  if (calendar) return calendar->began.AddSeconds(frameBegan - calendar->since);
  const std::chrono::duration<double> device = std::chrono::system_clock::now().time_since_epoch();
  return DateTime::FromUnix(device.count() + Lead());
}
DateTime Clock::ToLocal(DateTime universal) {
  if (calendar) return universal.AddHours(calendar->zone);
  const auto seconds = static_cast<time_t>(universal.ToUnix());
  tm local;
  localtime_r(&seconds, &local);
  return universal.AddSeconds(static_cast<double>(local.tm_gmtoff));
}
void Clock::SetCalendar(DateTime universal, double zone) { calendar = {universal, frameBegan, zone}; }

int Clock::DueFixedSteps() {
  // Frames of exactly one step add up to a little less or more: each still gets its step.
  const auto passed = static_cast<int64_t>(game / kFixedStep + 1e-3);
  fixedSteps = std::max(fixedSteps, passed - kMostFixedSteps);
  return static_cast<int>(passed - fixedSteps);
}
void Clock::BeginFixedStep() {
  inFixedStep = true;
  fixedSteps++;
}
void Clock::EndFixedSteps() { inFixedStep = false; }
