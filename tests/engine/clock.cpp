/*
 * Feeds frames of chosen lengths to the clock and compares game time, real time, fixed steps and
 * the calendar with what must come out. Some tests give BeginFrame the length directly; others let
 * the device's clock pass first and leave it to BeginFrame to even the frames out. The clock runs
 * on from one test to the next, so they measure differences instead of setting it to zero.
 */
#include "engine/object/Clock.h"

#include <doctest/doctest.h>

#include <random>

#include "engine/object/DeviceClock.h"

/// Runs the frame's fixed steps, and tells how many they were.
static int FixedSteps() {
  // The number is asked for once, before the first step. EndFixedSteps comes after the last one
  // and gives Clock::Frame the length of the whole frame again.
  const int due = Clock::DueFixedSteps();
  for (int i = 0; i < due; i++) Clock::BeginFixedStep();
  Clock::EndFixedSteps();
  return due;
}

TEST_CASE("fixed steps keep up with game time, hours on end") {
  // A second holds 50 steps of 0.02 s, of which 5 are run. The other 45 must not be kept, or the
  // frames below would have more than one step each.
  Clock::BeginFrame(1);
  CHECK(FixedSteps() == 5);  // the rest is left out
  CHECK(Clock::Frame() == 1);
  int others = 0;
  // This is an hour of frames exactly as long as a step. If rounding errors added up, some frame
  // would get none or two.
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
  // Ten minutes hold 30,000 steps; one more or less depends on what was left over at the start.
  CHECK(std::abs(steps - 50 * 600) <= 1);

  // During a step, game time moves by 0.02 s and Frame gives the step's length, so code that
  // multiplies by it works in both places.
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
    // Takes the steps that are due, so that none are left for the check after the loop.
    FixedSteps();
  }
  // The scale is still 0 from the last case: the frame passes, but no step falls due.
  Clock::BeginFrame(0.04);
  CHECK(FixedSteps() == 0);
  Clock::Scale = 1;
}

/// A frame of a player, whose device has taken so long for the last one.
static void BeginAfter(double seconds) {
  DeviceClock::Pass(seconds);
  Clock::BeginFrame();
}

TEST_CASE("a player's frames are even, and lose no time") {
  const auto play = [](int frames, const auto& lengthOf) {
    // Positive means that the device's clock got further than the game's. Game and real time must
    // agree here, as the scale is 1.
    const double device = DeviceClock::Now(), game = Clock::Game(), real = Clock::Real();
    for (int i = 0; i < frames; i++) BeginAfter(lengthOf(i));
    CHECK(Clock::Game() - game == doctest::Approx(Clock::Real() - real));
    return DeviceClock::Now() - device - (Clock::Real() - real);  // the time that was lost
  };
  for (const double length : {1 / 144.0, 1 / 60.0, 1 / 30.0, 1 / 12.0}) {
    CAPTURE(length);
    // A hundred frames let the clock get used to the new length, which may cost up to 0.2 s. After
    // that, lengths that swing by a fifth must come out almost even and lose next to nothing.
    CHECK(std::abs(play(100, [&](int) { return length; })) < 0.2);
    CHECK(Clock::Frame() == doctest::Approx(length).epsilon(0.01));
    CHECK(std::abs(play(6000, [&](int i) { return i % 2 ? length * 1.2 : length * 0.8; })) < 0.05);
    CHECK(Clock::Frame() == doctest::Approx(length).epsilon(0.02));
  }
  // Some frames are long, in the end so many that the clock never quite makes up for them.
  for (const int each : {50, 10}) {
    // Every 50th or 10th frame takes 0.1 s, six times as long as the others. The first 600 frames
    // are for settling and aren't measured.
    play(600, [&](int i) { return i % each ? 1 / 60.0 : 0.1; });
    float least = 1, most = 0;
    const double lost = play(6000, [&](int i) {
      // Read before the next frame begins, so it is the length that the previous one was given.
      least = std::min(least, Clock::Frame());
      most = std::max(most, Clock::Frame());
      return i % each ? 1 / 60.0 : 0.1;
    });
    CHECK(std::abs(lost) < 0.1);
    CHECK(most < 1.6f * least);
  }
  // Long frames at random: some follow each other, and others are far apart.
  std::minstd_rand draws;
  for (const double share : {0.08, 0.2}) {
    CHECK(std::abs(play(6000, [&](int) { return std::uniform_real_distribution()(draws) < share ? 0.1 : 1 / 60.0; })) <
          1);
  }
}

TEST_CASE("after a hang the game goes on where it was, and only the device's clock counts it") {
  for (int i = 0; i < 100; i++) BeginAfter(0.02);
  const double device = DeviceClock::Now(), real = Clock::Real();
  BeginAfter(5);
  for (int i = 0; i < 100; i++) BeginAfter(0.02);
  CHECK(DeviceClock::Now() - device == doctest::Approx(7));
  // The 100 even frames make 2 s, and the hang adds only about 0.2 of its 5 s.
  CHECK(Clock::Real() - real == doctest::Approx(2.2).epsilon(0.01));
}

TEST_CASE("by the device's clock, only what a frame has spent is read live") {
  Clock::BeginFrame();
  const double real = Clock::Real(), device = DeviceClock::Now();
  std::this_thread::sleep_for(std::chrono::milliseconds(20));
  // Spent moves on within the frame, while the other clocks stand still until the next BeginFrame.
  CHECK(Clock::Spent() >= 0.02);
  CHECK(Clock::Real() == real);
  CHECK(DeviceClock::Now() == device);
  Clock::BeginFrame();
  CHECK(DeviceClock::Now() - device >= 0.02);
  CHECK(Clock::Spent() < 0.02);
}

TEST_CASE("the calendar is the device's, or a test's own") {
  // In TZ a minus means east of Greenwich, so local time is 5:30 ahead: 20:00 on 29 February
  // becomes 1:30 on 1 March. The library takes the new zone over with tzset.
  setenv("TZ", "HERE-5:30", 1);
  tzset();
  // time() leaves out fractions of a second, so the calendar, read after it, can't be earlier.
  const auto device = static_cast<double>(time(nullptr));
  CHECK(Clock::Universal().ToUnix() >= device);
  const DateTime before = Clock::Universal();
  Clock::BeginFrame(3600);
  CHECK(Clock::Universal().SecondsSince(before) == doctest::Approx(3600).epsilon(0.001));
  CHECK(Clock::ToLocal(DateTime(2020, 2, 29, 20)) == DateTime(2020, 3, 1, 1, 30));
  unsetenv("TZ");
  tzset();

  // From here the calendar starts at a given time, 8 hours behind local time, and moves only with
  // the frames: 90 s later it is 1:01:30.
  Clock::SetCalendar(DateTime(2019, 12, 31, 17), 8);
  CHECK(Clock::Universal() == DateTime(2019, 12, 31, 17));
  CHECK(Clock::Local() == DateTime(2020, 1, 1, 1));
  Clock::BeginFrame(90);
  CHECK(Clock::Local() == DateTime(2020, 1, 1, 1, 1, 30));
}
