#include "engine/audio/Voice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/efx.h>
#include <dlfcn.h>

#include "engine/audio/Stream.h"
#include "engine/object/Clock.h"
#include "engine/type/Log.h"

bool Voice::Audible = false;

static ALCdevice* device = nullptr;

static void SayNothing(const char*, int, const char*, int, const char*, ...) {}

/// On a machine without a sound card the libraries complain on the terminal, line after line.
static void SilenceLibraries() {
  setenv("ALSOFT_LOGLEVEL", "0", false);
  void* cards = dlopen("libasound.so.2", RTLD_LAZY);
  if (!cards) return;
  if (void* set = dlsym(cards, "snd_lib_error_set_handler")) {
    reinterpret_cast<int (*)(decltype(&SayNothing))>(set)(SayNothing);
  }
}

static void CloseDevice() {
  ALCcontext* context = alcGetCurrentContext();
  alcMakeContextCurrent(nullptr);
  alcDestroyContext(context);
  alcCloseDevice(std::exchange(device, nullptr));
}

static void OpenDevice() {
  SilenceLibraries();
  device = alcOpenDevice(nullptr);
  if (!device) return Log::Info("There is no sound device: the client is silent.");
  constexpr ALCint kNoEffects[] = {ALC_MAX_AUXILIARY_SENDS, 0, 0};  // nobody uses them, and they take memory
  alcMakeContextCurrent(alcCreateContext(device, kNoEffects));
  std::atexit(CloseDevice);
}

bool Voice::HasDevice() {
  if (static bool isFirst = true; Audible && std::exchange(isFirst, false)) OpenDevice();
  return device;
}

/// What a voice has on the device while it sounds.
struct Voice::Output {
  Output(unsigned source, const Ref<AudioClip>& clip) : Source(source), Clip(clip) {}
  ~Output() {
    if (device && !Music) alDeleteSources(1, &Source);
  }

  const ALuint Source;
  const Ref<AudioClip> Clip;  // its samples may not go before
  std::unique_ptr<Stream> Music;
  float Volume = 0;
  // Once its voice has let it go: real time.
  double Since = 0, Until = 0;
  double FadeTime = 0;

  bool IsOver(double now) const {
    if (FadeTime > 0) {
      alSourcef(Source, AL_GAIN, Volume * static_cast<float>(std::clamp(1 - (now - Since) / FadeTime, 0., 1.)));
    }
    return now >= Until;
  }

  /// Those that end without their voices.
  static std::vector<std::unique_ptr<Output>>& Ending() {
    static auto* outputs = new std::vector<std::unique_ptr<Output>>;  // never destroyed: the device is closed before
    return *outputs;
  }
};

Voice::Voice() = default;
Voice::~Voice() { Stop(); }
Voice::Voice(Voice&& other) noexcept = default;
Voice& Voice::operator=(Voice&& other) noexcept {
  std::swap(_output, other._output);
  return *this;
}

void Voice::Play(const Ref<AudioClip>& clip, double position, const Tone& tone) {
  if (tone.Volume <= 0) return Stop();
  if (!HasDevice()) return;
  const bool begins = !_output;
  if (begins) {
    ALuint source;
    alGetError();
    alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR) return;  // too many at once: this one goes on unheard
    _output = std::make_unique<Output>(source, clip);
    alSourcei(source, AL_SOURCE_RELATIVE, AL_TRUE);
  }

  const ALuint source = _output->Source;
  alSourcef(source, AL_GAIN, _output->Volume = tone.Volume);
  alSourcef(source, AL_PITCH, tone.Pitch);
  alSource3f(source, AL_POSITION, tone.Direction.x, tone.Direction.y, -tone.Direction.z);
  if (clip->IsLong()) {
    if (begins) _output->Music = std::make_unique<Stream>(source, clip->File(), position, tone.Loops);
    _output->Music->SetLoops(tone.Loops);
    return _output->Music->Resume();
  }

  alSourcei(source, AL_LOOPING, tone.Loops);
  if (begins) {
    alSourcei(source, AL_BUFFER, static_cast<ALint>(clip->Buffer()));
    alSourcef(source, AL_SEC_OFFSET, static_cast<float>(position));
  }
  ALint state;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  if (begins || state == AL_PAUSED) alSourcePlay(source);
}

void Voice::Pause() {
  if (!_output || !device) return;
  _output->Music ? _output->Music->Pause() : alSourcePause(_output->Source);
}

/// A sound that is cut off clicks, and music breaks off: they fade.
void Voice::Stop() {
  if (!_output || !device) return;
  LetGo(_output->Music ? 0.7 : 0.05, 0.1);
}
void Voice::LetGo(double fadeTime, double rest) {
  _output->Since = Clock::Real();
  _output->FadeTime = fadeTime;
  _output->Until = _output->Since + fadeTime + rest;
  Output::Ending().push_back(std::move(_output));
}

void Voice::SoundOut() {
  if (!_output || !device) return;
  // It may also be ahead, and have begun the next cycle of a loop.
  if (_output->Music) {
    if (!_output->Music->Ends()) return Stop();
  } else {
    float position;
    alGetSourcef(_output->Source, AL_SEC_OFFSET, &position);
    if (position < _output->Clip->Length() / 2) return Stop();
    alSourcei(_output->Source, AL_LOOPING, AL_FALSE);
  }
  LetGo(0, 1);
}

void Voice::TidyUp() {
  if (!device) return;
  std::erase_if(Output::Ending(), [now = Clock::Real()](const auto& output) { return output->IsOver(now); });
}
