/*
 * Counts how many frames of 0.1 s a sound lasts, first without an audio device and then with SDL's
 * dummy one, and expects the same numbers both times. Further tests mix a PlayingSound block by
 * block to look at its samples, and compare volume and side for a source at several places around
 * a listener. Voice::Audible and Clock::Scale are shared by the whole program, so the code that
 * changes them puts them back.
 */
#include <doctest/doctest.h>

#include "engine/asset/Bundle.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "tests/Becomes.h"
#include "tests/Tone.h"
#include "tests/engine/object.h"

namespace {

// One speaker for one case. The object has to be declared before the source, which is added to it
// during construction; the destructor takes both away, so that no sound runs on into the next
// case.
struct Stage {
  Ref<SceneObject> object = SceneObject::Create("speaker");
  AudioSource& source = object->Add<AudioSource>();
  ~Stage() { DestroyNow(object); }

  /// How many frames of 0.1 s it goes on, nine at most.
  int Frames() {
    // The tone of 0.45 s still plays after four frames (0.4 s) and has ended after the fifth,
    // which makes 5. The limit of nine is what ends the count for a loop.
    int frames = 0;
    for (; source.IsPlaying() && frames < 9; frames++) Frame::Step(0.1);
    return frames;
  }
};

}  // namespace

TEST_CASE("sounds last as long with a device as without one") {
  const auto bundle =
      LoadBundle(Archive::Make({{"Tone.ogg", Tone(0.45)}, {"Long.ogg", Tone(5)}, {"Bad.ogg", "noise"}}, "test"), "test")
          ->Bundle;
  const auto tone = bundle->Load<AudioClip>("Tone"), music = bundle->Load<AudioClip>("Long");
  REQUIRE(tone);
  CHECK(tone->Length() == doctest::Approx(0.45));
  CHECK(!bundle->Load<AudioClip>("Bad"));

  struct Case {
    const char* what;
    void (*play)(AudioSource&);
    int frames;
  };
  // Each count follows from the 0.45 s of the tone: at pitch 2 it lasts 0.225 s, which is 3
  // frames; at pitch 0.9 it lasts 0.5 s, exactly 5 frames, and the loop must survive that. The
  // paused game expects the usual 5, because a sound doesn't follow the game's scale.
  const Case cases[] = {
      {"once", [](AudioSource& s) { s.Play(); }, 5},
      {"nothing", [](AudioSource& s) { s.Clip = nullptr, s.Play(); }, 0},
      {"muted, while the game is paused", [](AudioSource& s) { s.Mute = true, Clock::Scale = 1e-5f, s.Play(); }, 5},
      {"twice as fast", [](AudioSource& s) { s.Pitch = 2, s.Play(); }, 3},
      {"endless, though its end falls on a frame", [](AudioSource& s) { s.Pitch = 0.9f, s.Loop = true, s.Play(); }, 9},
      {"a loop that is switched off in its second cycle",
       [](AudioSource& s) {
         // Six frames are 0.6 s, so the second cycle has run for 0.15 s. The remaining 0.3 s still
         // play, hence 3 frames.
         s.Loop = true;
         s.Play();
         for (int i = 0; i < 6; i++) Frame::Step(0.1);
         s.Loop = false;
       },
       3},
      {"paused", [](AudioSource& s) { s.Play(), s.Pause(); }, 0},
      {"resumed",
       [](AudioSource& s) {
         // 0.2 s are heard and 0.25 s remain, which take 3 frames. The 5 s of the pause must not
         // count.
         s.Play();
         Frame::Step(0.2);
         s.Pause();
         Frame::Step(5);
         s.Play();
       },
       3},
      {"anew after a pause",
       [](AudioSource& s) {
         s.Play();
         Frame::Step(0.2);
         // Stop forgets the place that Pause has kept, so the next Play takes the full 5 frames.
         s.Pause();
         s.Stop();
         s.Play();
       },
       5},
      {"again while it plays", [](AudioSource& s) { s.Play(), Frame::Step(0.2), s.Play(); }, 5},
      {"another one over it", [](AudioSource& s) { s.Play(), Frame::Step(0.2), s.PlayOnce(s.Clip, 0.5f); }, 5},
      {"its object sleeps", [](AudioSource& s) { s.Play(), s.Owner().SetActive(false), s.PlayOnce(s.Clip); }, 0},
  };
  // SDL reads the driver's name when it opens its audio, so this must come before Audible is
  // switched on.
  setenv("SDL_AUDIODRIVER", "dummy", true);
  for (const bool audible : {false, true}) {
    Voice::Audible = audible;
    REQUIRE(Becomes([=] { return Voice::HasDevice() == audible; }));
    for (const Case& test : cases) {
      CAPTURE(test.what);
      CAPTURE(audible);
      Stage stage;
      stage.source.Clip = tone;
      test.play(stage.source);
      CHECK(stage.Frames() == test.frames);
      // One case slows the game almost to a halt; the following ones need the normal scale back.
      Clock::Scale = 1;
    }
    Stage stage;  // read while it plays
    stage.source.PlayOnce(music);
    // 49 frames are 4.9 s of the 5 s, so exactly one more is left.
    for (int i = 0; i < 49; i++) Frame::Step(0.1);
    CHECK(stage.Frames() == 1);
  }
  Voice::Audible = false;
}

TEST_CASE("what reaches the device has no gap and no click") {
  constexpr int kBlock = 441;                   // 10 ms
  for (const double length : {0.5, 3.50025}) {  // whole waves; kept in memory, or read while it plays
    CAPTURE(length);
    AudioClip clip(Tone(length));
    std::vector<glm::vec2> heard;
    PlayingSound sound(clip, 0);
    const auto play = [&](double seconds) {
      // Counted in whole blocks: 1.25 s are 125 blocks of 441 frames. The loop ends earlier when
      // Mix says that the sound is over.
      const size_t end = heard.size() + static_cast<size_t>(seconds * 100) * kBlock;
      bool goesOn = true;
      while (goesOn && heard.size() < end) {
        heard.resize(heard.size() + kBlock);
        goesOn = sound.Mix(std::span(heard).last(kBlock));
      }
      return goesOn;
    };
    const auto loudest = [&](double seconds) {  // of the last ones
      float peak = 0;
      for (const auto& frame : std::span(heard).last(static_cast<size_t>(seconds * 44100))) {
        peak = std::max(peak, std::abs(frame.x));
      }
      return peak;
    };

    // Only the left side gets a volume, so the right one, y, has to stay silent.
    sound.Left = 1;
    sound.Loops = true;
    CHECK(play(length * 2.5));
    const auto cycle = static_cast<size_t>(length * 44100);
    // Each frame must return one cycle later. The stride of 997 keeps this to 23 comparisons for
    // the half second.
    for (size_t i = 100; i < cycle; i += 997) CHECK(heard[i].x == doctest::Approx(heard[i + cycle].x).epsilon(0.02));
    CHECK(loudest(length) > 0.4);
    CHECK(heard.back().y == 0);

    sound.Paused = true;
    // A paused sound still goes on, but silently. Only the second half of the 0.1 s is measured,
    // which leaves it time to fade.
    CHECK(play(0.1));
    CHECK(loudest(0.05) == 0);
    sound.Paused = false;
    CHECK(play(0.1));
    sound.Ends = PlayingSound::Ending::Fade;
    // A fading sound ends by itself within the second, and its last 22 frames are already close to
    // silence.
    CHECK(!play(1));
    CHECK(loudest(0.0005) < 0.05);

    // The tone itself moves by 0.03 from one frame to the next.
    float step = 0;
    // Starts at the seam between the second and third cycle and so covers a loop, the pause, the
    // resumption and the fade. A hard cut in any of them would show as a jump.
    for (size_t i = cycle * 2; i < heard.size(); i++) step = std::max(step, std::abs(heard[i].x - heard[i - 1].x));
    CHECK(step < 0.06);
  }
}

TEST_CASE("a sound with a place is heard from there") {
  const auto ear = SceneObject::Create("ear");
  Stage stage;
  stage.source.MinDistance = 100;
  stage.source.MaxDistance = 1100;
  CHECK(stage.source.Heard(1).Volume == 0);  // nobody listens
  ear->Add<AudioListener>();
  ear->SetEuler({0, 90, 0});  // looks along x
  struct Case {
    glm::vec3 place;
    float volume, side;
  };
  // Up to 100 the volume is full, and from 1100 on it is zero. At 600 half of the range is left,
  // and 0.125 is 0.5 cubed. As the ear looks along x, positive z lies to its left (-1) and
  // negative z to its right (1); the side is told even where the volume is zero.
  for (const auto& [place, volume, side] : {Case{{0, 0, 0}, 1, 0},
                                            {{0, 0, 100}, 1, -1},
                                            {{0, 0, -600}, 0.125f, 1},
                                            {{600, 0, 0}, 0.125f, 0},
                                            {{0, 0, 1100}, 0, -1}}) {
    stage.object->SetPosition(place);
    const auto tone = stage.source.Heard(1);
    CHECK(tone.Volume == doctest::Approx(volume));
    CHECK(tone.Side == doctest::Approx(side));
  }
  DestroyNow(ear);
}
