#include "engine/audio/Voice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <dlfcn.h>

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
  alcMakeContextCurrent(alcCreateContext(device, nullptr));
  std::atexit(CloseDevice);
}

bool Voice::HasDevice() {
  if (static bool isFirst = true; Audible && std::exchange(isFirst, false)) OpenDevice();
  return device;
}

/// Those that play to their end without their source.
static std::vector<Voice>& Fading() {
  static auto* voices = new std::vector<Voice>;  // never destroyed: the device is closed before
  return *voices;
}

Voice::Voice(Voice&& other) noexcept { *this = std::move(other); }
Voice& Voice::operator=(Voice&& other) noexcept {
  std::swap(_source, other._source);
  std::swap(_clip, other._clip);
  return *this;
}

void Voice::Play(const Ref<AudioClip>& clip, double position, float volume, float pitch, bool loops) {
  if (!HasDevice()) return;
  const bool begins = !_source;
  if (begins) {
    const unsigned buffer = clip->Buffer();
    if (!buffer) return;
    alGetError();
    alGenSources(1, &_source);
    if (alGetError() != AL_NO_ERROR) {  // too many at once: this one goes on unheard
      _source = 0;
      return;
    }
    _clip = clip;
    alSourcei(_source, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcei(_source, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(_source, AL_SEC_OFFSET, static_cast<float>(position));
  }
  alSourcef(_source, AL_GAIN, volume);
  alSourcef(_source, AL_PITCH, pitch);
  alSourcei(_source, AL_LOOPING, loops);
  ALint state;
  alGetSourcei(_source, AL_SOURCE_STATE, &state);
  if (begins || state == AL_PAUSED) alSourcePlay(_source);
}

void Voice::Pause() {
  if (_source && device) alSourcePause(_source);
}
void Voice::Stop() {
  if (_source && device) alDeleteSources(1, &_source);
  _source = 0;
  _clip = nullptr;
}
void Voice::SoundOut() {
  if (!_source || !device) return;
  // It may also be ahead, and have begun the next cycle of a loop.
  float position;
  alGetSourcef(_source, AL_SEC_OFFSET, &position);
  if (position < _clip->Length() / 2) return Stop();
  alSourcei(_source, AL_LOOPING, AL_FALSE);
  Fading().push_back(std::move(*this));
}
void Voice::TidyUp() {
  if (!device) return;
  std::erase_if(Fading(), [](const Voice& voice) {
    ALint state;
    alGetSourcei(voice._source, AL_SOURCE_STATE, &state);
    return state == AL_STOPPED;
  });
}
