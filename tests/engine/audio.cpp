#include <doctest/doctest.h>
#include <sndfile.h>

#include <fstream>

#include "engine/asset/Bundle.h"
#include "engine/audio/AudioSource.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "tests/engine/object.h"

namespace {

/// A tone, as the file that artists deliver.
std::string Tone(double seconds) {
  const std::string path = std::filesystem::temp_directory_path() / ("tone" + std::to_string(getpid()) + ".ogg");
  SF_INFO info{.samplerate = 8000, .channels = 1, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
  SNDFILE* file = sf_open(path.c_str(), SFM_WRITE, &info);
  std::vector<float> samples(static_cast<size_t>(seconds * info.samplerate));
  for (size_t i = 0; i < samples.size(); i++) samples[i] = std::sin(static_cast<float>(i) * 0.3f) / 2;
  sf_write_float(file, samples.data(), static_cast<sf_count_t>(samples.size()));
  sf_close(file);
  std::ifstream in(path, std::ios::binary);
  std::string bytes{std::istreambuf_iterator<char>(in), {}};
  std::filesystem::remove(path);
  return bytes;
}

struct Stage {
  Ref<SceneObject> object = SceneObject::Create("speaker");
  AudioSource& source = object->Add<AudioSource>();
  ~Stage() { DestroyNow(object); }

  /// How many frames of 0.1 s it goes on, nine at most.
  int Frames() {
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
  const Case cases[] = {
      {"once", [](AudioSource& s) { s.Play(); }, 5},
      {"nothing", [](AudioSource& s) { s.Clip = nullptr, s.Play(); }, 0},
      {"muted, while the game is paused", [](AudioSource& s) { s.Mute = true, Clock::Scale = 1e-5f, s.Play(); }, 5},
      {"twice as fast", [](AudioSource& s) { s.Pitch = 2, s.Play(); }, 3},
      {"endless", [](AudioSource& s) { s.Loop = true, s.Play(); }, 9},
      {"a loop that is switched off in its second cycle",
       [](AudioSource& s) {
         s.Loop = true;
         s.Play();
         for (int i = 0; i < 6; i++) Frame::Step(0.1);
         s.Loop = false;
       },
       3},
      {"paused", [](AudioSource& s) { s.Play(), s.Pause(); }, 0},
      {"resumed",
       [](AudioSource& s) {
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
         s.Pause();
         s.Stop();
         s.Play();
       },
       5},
      {"again while it plays", [](AudioSource& s) { s.Play(), Frame::Step(0.2), s.Play(); }, 5},
      {"another one over it", [](AudioSource& s) { s.Play(), Frame::Step(0.2), s.PlayOnce(s.Clip, 0.5f); }, 5},
      {"its object sleeps", [](AudioSource& s) { s.Play(), s.Owner().SetActive(false), s.PlayOnce(s.Clip); }, 0},
  };
  setenv("SDL_AUDIODRIVER", "dummy", true);
  for (const bool audible : {false, true}) {
    Voice::Audible = audible;
    REQUIRE(Voice::HasDevice() == audible);
    for (const Case& test : cases) {
      CAPTURE(test.what);
      CAPTURE(audible);
      Stage stage;
      stage.source.Clip = tone;
      test.play(stage.source);
      CHECK(stage.Frames() == test.frames);
      Clock::Scale = 1;
    }
    Stage stage;  // read by a worker
    stage.source.PlayOnce(music);
    for (int i = 0; i < 49; i++) Frame::Step(0.1);
    CHECK(stage.Frames() == 1);
  }
  Voice::Audible = false;
}
