#include "engine/object/Clock.h"

#include <chrono>

float Clock::Scale = 1;

namespace {

constexpr double kLongestFrame = 0.1;  // seconds: after a hang the game goes on where it was
constexpr int kMostFixedSteps = 5;

using Ticks = std::chrono::steady_clock;
const Ticks::time_point start = Ticks::now();

double steppedAhead = 0;  // real time that stepped frames have added to the device's own
double lastReal = 0;
double game = 0;
double fixedGame = 0;  // game time up to which fixed steps have run
float frame = 0;
float unscaledFrame = 0;
int frameCount = 0;
bool inFixedStep = false;

double DeviceTime() { return std::chrono::duration<double>(Ticks::now() - start).count(); }

void Begin(double seconds) {
  lastReal = Clock::Real();
  frameCount++;
  unscaledFrame = static_cast<float>(seconds);
  const double scaled = seconds * static_cast<double>(Clock::Scale);
  frame = static_cast<float>(scaled);
  game += scaled;
}

}  // namespace

void Clock::BeginFrame() { Begin(std::min(Real() - lastReal, kLongestFrame)); }

void Clock::BeginFrame(double seconds) {
  // Real time moves by the same step, however long the machine takes for the frame.
  steppedAhead = lastReal + seconds - DeviceTime();
  Begin(seconds);
}

double Clock::Game() { return inFixedStep ? fixedGame : game; }
float Clock::Frame() { return inFixedStep ? FixedStep : frame; }
float Clock::UnscaledFrame() { return unscaledFrame; }
double Clock::Real() { return DeviceTime() + steppedAhead; }
int Clock::FrameCount() { return frameCount; }

int Clock::DueFixedSteps() {
  const int due = static_cast<int>((game - fixedGame) / static_cast<double>(FixedStep));
  if (due <= kMostFixedSteps) return due;
  fixedGame = game - static_cast<double>(FixedStep) * kMostFixedSteps;  // what lies before is skipped
  return kMostFixedSteps;
}
void Clock::BeginFixedStep() {
  inFixedStep = true;
  fixedGame += static_cast<double>(FixedStep);
}
void Clock::EndFixedSteps() { inFixedStep = false; }
