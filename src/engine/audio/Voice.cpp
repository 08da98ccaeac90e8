#include "engine/audio/Voice.h"

#include <SDL2/SDL.h>
#include <dlfcn.h>

#include <mutex>
#include <thread>

#include "engine/type/Log.h"

bool Voice::Audible = false;

// ---------------------------------------------------------------- the device

/// What the device's thread mixes.
struct Mixer {
  std::vector<std::shared_ptr<PlayingSound>> Sounds;
  std::mutex Lock;  // guards `New`
  std::vector<std::shared_ptr<PlayingSound>> New;

  void Mix(std::span<glm::vec2> frames);
};
static Mixer& TheMixer() {
  static auto* mixer = new Mixer;  // never destroyed: the thread uses it until the very end
  return *mixer;
}

/// Samples above this are compressed: loud moments are never cut off.
constexpr float kKnee = 0.8f;
static float Limited(float sample) {
  const float beyond = std::abs(sample) - kKnee;
  return beyond <= 0 ? sample : std::copysign(kKnee + (1 - kKnee) * std::tanh(beyond / (1 - kKnee)), sample);
}

void Mixer::Mix(std::span<glm::vec2> frames) {
  {
    const std::lock_guard guard(Lock);
    std::ranges::move(New, std::back_inserter(Sounds));
    New.clear();
  }
  std::ranges::fill(frames, glm::vec2(0));
  std::erase_if(Sounds, [&](const auto& sound) { return !sound->Mix(frames); });
  for (glm::vec2& frame : frames) frame = {Limited(frame.x), Limited(frame.y)};
}

static void SayNothing(const char*, int, const char*, int, const char*, ...) {}

/// On a machine without a sound card the system's library complains on the terminal, line after line.
static void SilenceLibrary() {
  void* cards = dlopen("libasound.so.2", RTLD_LAZY);
  if (!cards) return;
  if (void* set = dlsym(cards, "snd_lib_error_set_handler")) {
    reinterpret_cast<int (*)(decltype(&SayNothing))>(set)(SayNothing);
  }
}

static std::atomic<bool> isOpen = false;

static void OpenDevice() {
  SilenceLibrary();
  SDL_AudioSpec form{};
  form.freq = PlayingSound::kRate;
  form.format = AUDIO_F32SYS;
  form.channels = 2;
  form.samples = 1024;
  form.callback = [](void*, Uint8* bytes, int size) {
    TheMixer().Mix({reinterpret_cast<glm::vec2*>(bytes), size / sizeof(glm::vec2)});
  };
  SDL_AudioDeviceID device = 0;
  if (SDL_AudioInit(nullptr) == 0) device = SDL_OpenAudioDevice(nullptr, false, &form, nullptr, 0);
  if (!device) return Log::Info("There is no sound device: the client is silent.");
  SDL_PauseAudioDevice(device, false);
  isOpen = true;
}

bool Voice::HasDevice() {
  if (!Audible) return false;
  // A sound server can keep us waiting for long: the game begins without sound, and may end before there is any.
  static std::once_flag asked;
  std::call_once(asked, [] { std::thread(OpenDevice).detach(); });
  return isOpen;
}

// ---------------------------------------------------------------- a voice

void Voice::Play(AudioClip& clip, double position, const Tone& tone) {
  if (tone.Volume <= 0) return Stop();
  if (!HasDevice()) return;
  const bool begins = !_sound;
  if (begins) _sound = std::make_shared<PlayingSound>(clip, position);
  // The ear that is turned away hears it, too.
  _sound->Left = tone.Volume * (1 - 0.8f * std::max(0.f, tone.Side));
  _sound->Right = tone.Volume * (1 - 0.8f * std::max(0.f, -tone.Side));
  _sound->Pitch = tone.Pitch;
  _sound->Loops = tone.Loops;
  _sound->Paused = false;
  if (!begins) return;
  const std::lock_guard guard(TheMixer().Lock);
  TheMixer().New.push_back(_sound);
}

void Voice::Pause() {
  if (_sound) _sound->Paused = true;
}
void Voice::Stop() { End(PlayingSound::Ending::Fade); }
void Voice::SoundOut() { End(PlayingSound::Ending::AfterThisCycle); }
void Voice::End(PlayingSound::Ending how) {
  if (_sound) std::exchange(_sound, nullptr)->Ends = how;
}
