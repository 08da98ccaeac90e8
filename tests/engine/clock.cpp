#include "engine/object/Clock.h"

#include <doctest/doctest.h>

/// Runs the frame's fixed steps, and tells how many they were.
static int FixedSteps() {
  const int due = Clock::DueFixedSteps();
  for (int i = 0; i < due; i++) Clock::BeginFixedStep();
  Clock::EndFixedSteps();
  return due;
}

TEST_CASE("fixed steps keep up with game time, hours on end") {
  Clock::BeginFrame(1);
  CHECK(FixedSteps() == 5);  // the rest is left out
  CHECK(Clock::Frame() == 1);
  int others = 0;
  for (int i = 0; i < 180'000; i++) {
    Clock::BeginFrame(0.02);
    if (FixedSteps() != 1) others++;
  }
  CHECK(others == 0);
  int steps = 0;
  for (int i = 0; i < 60 * 600; i++) {
    Clock::BeginFrame(1.0 / 60);
    steps += FixedSteps();
  }
  CHECK(std::abs(steps - 50 * 600) <= 1);

  Clock::BeginFixedStep();
  const double first = Clock::Game();
  Clock::BeginFixedStep();
  CHECK(Clock::Game() - first == doctest::Approx(0.02));
  CHECK(Clock::Frame() == 0.02f);
  Clock::EndFixedSteps();
  CHECK(Clock::Frame() == doctest::Approx(1.0 / 60));
}

TEST_CASE("a scale slows game time down, and nothing else") {
  const std::pair<float, double> cases[] = {{2, 0.08}, {0.5f, 0.02}, {0.00001f, 4e-7}, {0, 0}};
  for (const auto& [scale, frame] : cases) {
    CAPTURE(scale);
    Clock::Scale = scale;
    const double game = Clock::Game(), real = Clock::Real();
    Clock::BeginFrame(0.04);
    CHECK(Clock::Game() - game == doctest::Approx(frame).epsilon(1e-4));
    CHECK(Clock::Frame() == doctest::Approx(frame));
    CHECK(Clock::UnscaledFrame() == 0.04f);
    CHECK(Clock::Real() - real == doctest::Approx(0.04));
    FixedSteps();
  }
  Clock::BeginFrame(0.04);
  CHECK(FixedSteps() == 0);
  Clock::Scale = 1;
}

TEST_CASE("by the real clock, time is read live and a long frame counts as a tenth of a second") {
  Clock::BeginFrame();
  const double game = Clock::Game(), real = Clock::Real();
  std::this_thread::sleep_for(std::chrono::milliseconds(120));
  CHECK(Clock::Real() - real >= 0.12);
  CHECK(Clock::Game() == game);
  Clock::BeginFrame();
  CHECK(Clock::UnscaledFrame() == 0.1f);
  CHECK(Clock::Game() - game == doctest::Approx(0.1));
  CHECK(Clock::Real() - real >= 0.12);
}

TEST_CASE("the calendar is the device's, or a test's own") {
  setenv("TZ", "HERE-5:30", 1);
  tzset();
  const auto device = static_cast<double>(time(nullptr));
  CHECK(Clock::Universal().ToUnix() >= device);
  const DateTime before = Clock::Universal();
  Clock::BeginFrame(3600);
  CHECK(Clock::Universal().SecondsSince(before) == doctest::Approx(3600).epsilon(0.001));
  CHECK(Clock::ToLocal(DateTime(2020, 2, 29, 20)) == DateTime(2020, 3, 1, 1, 30));
  unsetenv("TZ");
  tzset();

  Clock::SetCalendar(DateTime(2019, 12, 31, 17), 8);
  CHECK(Clock::Universal() == DateTime(2019, 12, 31, 17));
  CHECK(Clock::Local() == DateTime(2020, 1, 1, 1));
  Clock::BeginFrame(90);
  CHECK(Clock::Local() == DateTime(2020, 1, 1, 1, 1, 30));
}

TEST_CASE("the smoothed frame time hides frames in which the game stood still, and loses none of their time") {
  for (int i = 0; i < 100; i++) Clock::BeginFrame(i % 2 ? 0.01 : 0.02);
  CHECK(Clock::SmoothFrame() == doctest::Approx(0.015).epsilon(0.05));
  double smooth = 0, whole = 0;
  for (int i = 0; i < 600; i++) {
    const double frame = i % 50 == 0 ? 0.1 : 0.015;
    Clock::BeginFrame(frame);
    CHECK(Clock::SmoothFrame() < 0.02);
    smooth += Clock::SmoothFrame();
    whole += frame;
  }
  CHECK(smooth == doctest::Approx(whole).epsilon(0.01));
  Clock::Scale = 0.5f;
  const float before = Clock::SmoothFrame();
  Clock::BeginFrame(0.015);
  CHECK(Clock::SmoothFrame() == doctest::Approx(before / 2).epsilon(0.05));
  Clock::Scale = 1;
}
