#include "engine/object/Clock.h"

#include <chrono>
#include <ctime>

#include "engine/object/SinceBoot.h"

float Clock::Scale = 1;

namespace {

constexpr double kLongestFrame = 0.1;  // seconds: after a hang the game goes on where it was
constexpr float kFastest = 100;        // of the scale: whatever somebody sets, a frame ends
constexpr double kFixedStep = 0.02;    // exactly, unlike the float: steps are counted in it for hours
constexpr int kMostFixedSteps = 5;

double DeviceTime() {
  static const double start = SinceBoot();
  return SinceBoot() - start;
}

double frameBegan = 0;  // real time
bool decided = false;   // this frame's length
double ahead = 0;       // of the device's time, by the lengths that were decided
double lead = 0;        // at the start

double game = 0;
float frame = 0;
float unscaledFrame = 0;
float frameScale = 1;
int frameCount = 0;
std::array<float, 10> lastFrames{};  // unscaled
float smoothFrame = 0;               // unscaled
double behind = 0;                   // seconds that frames have taken, and smoothed ones not yet

struct Calendar {
  DateTime began;
  double real;  // time when it began
  double zone;
};
std::optional<Calendar> calendar;  // none: the device's

int64_t fixedSteps = 0;  // that have run or were skipped
bool inFixedStep = false;

/// Loading and pauses make single frames long: they would speed up those that follow. But what moves by whole frames
/// would leave the rest behind, so their time is made up for little by little.
void Smooth() {
  auto sorted = lastFrames;
  std::ranges::sort(sorted);
  const float usual = sorted[sorted.size() / 2];
  float sum = 0, count = 0;
  for (const float each : lastFrames) {
    if (each > usual * 2 || each == 0) continue;
    sum += each;
    count++;
  }
  const float mean = count > 0 ? sum / count : unscaledFrame;
  constexpr float kShare = 0.05f, kMost = 0.25f;
  constexpr double kSame = 1e-4;
  const float rest = std::abs(behind) > kSame ? static_cast<float>(behind) * kShare : 0;
  smoothFrame = mean + std::clamp(rest, -mean * kMost, mean * kMost);
  behind += std::min(static_cast<double>(unscaledFrame), kLongestFrame) - smoothFrame;
}

void Begin(double real, double seconds) {
  frameBegan = real;
  frameCount++;
  unscaledFrame = static_cast<float>(seconds);
  frameScale = Clock::Scale > 0 ? std::min(Clock::Scale, kFastest) : 0;  // also when it is no number
  lastFrames[frameCount % lastFrames.size()] = unscaledFrame;
  Smooth();
  const double scaled = seconds * static_cast<double>(frameScale);
  frame = static_cast<float>(scaled);
  game += scaled;
}

}  // namespace

void Clock::BeginFrame() {
  decided = false;
  const double real = Real();
  Begin(real, std::min(real - frameBegan, kLongestFrame));
}

void Clock::BeginFrame(double seconds) {
  decided = true;
  const double real = frameBegan + seconds;
  ahead = real - DeviceTime();
  Begin(real, seconds);
}

double Clock::Spent() { return Real() - frameBegan; }
double Clock::Game() { return inFixedStep ? static_cast<double>(fixedSteps) * kFixedStep : game; }
float Clock::Frame() { return inFixedStep ? FixedStep : frame; }
float Clock::UnscaledFrame() { return unscaledFrame; }
float Clock::SmoothFrame() { return inFixedStep ? FixedStep : smoothFrame * frameScale; }
double Clock::Real() { return decided ? frameBegan : DeviceTime() + ahead; }
int Clock::FrameCount() { return frameCount; }

double Clock::Lead() { return Real() - DeviceTime() + lead; }
void Clock::SetLead(double seconds) { lead += seconds - Lead(); }

DateTime Clock::Universal() {
  if (calendar) return calendar->began.AddSeconds(Real() - calendar->real);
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
void Clock::SetCalendar(DateTime universal, double zone) { calendar = {universal, Real(), zone}; }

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
