/*
 * Plays a tone through SDL's disk driver, which writes the samples to a file instead of a
 * loudspeaker, and reads them back to see that the sound begins at full height.
 */
#include <doctest/doctest.h>

#include "engine/audio/AudioSource.h"
#include "engine/object/Frame.h"
#include "tests/Becomes.h"
#include "tests/Tone.h"

// Other tests decide how long frames are, and then real time stands still.
TEST_CASE("while the clock runs, the device gets a sound's first stroke at its full height") {
  const auto file = std::filesystem::temp_directory_path() / ("heard-" + std::to_string(getpid()));
  setenv("SDL_AUDIODRIVER", "disk", true);
  setenv("SDL_DISKAUDIOFILE", file.c_str(), true);
  Voice::Audible = true;
  REQUIRE(Becomes([] { return Voice::HasDevice(); }));

  Frame::Next();
  const auto speaker = SceneObject::Create("speaker");
  speaker->Add<AudioSource>().PlayOnce(New<AudioClip>(Tone(0.5)));
  std::vector<float> heard;
  const auto hears = [&] {
    // The whole file is read anew at each try, as the device is still writing it.
    std::ifstream stream(file, std::ios::binary);
    const std::string bytes(std::istreambuf_iterator<char>(stream), {});
    heard.resize(bytes.size() / sizeof(float));
    std::memcpy(heard.data(), bytes.data(), heard.size() * sizeof(float));
    // Drops the silence from before the sound. 882 samples are 441 frames of two channels.
    heard.erase(heard.begin(), std::ranges::find_if(heard, [](float sample) { return sample != 0; }));
    return heard.size() > 882;  // 10 ms
  };
  CHECK(Becomes(hears));
  CHECK(std::ranges::max(std::span(heard).first(882)) > 0.4f);
  Voice::Audible = false;
  DestroyNow(speaker);
  std::filesystem::remove(file);
}
