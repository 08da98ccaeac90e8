#include "engine/audio/Stream.h"

#include <AL/al.h>

#include "engine/net/Threads.h"

/// What the main thread and the reading one share.
struct Stream::State {
  State(unsigned source, SoundFile::Bytes file, bool loops) : Source(source), File(std::move(file)), Loops(loops) {}

  void Play(double position, const std::stop_token& stop);
  size_t Read(SoundFile& file, std::vector<short>& piece) const;

  const ALuint Source;
  const SoundFile::Bytes File;
  std::atomic<bool> Loops;
  std::atomic<bool> IsRead = false;

  std::mutex Lock;  // of what follows, and of starting and pausing the source
  std::condition_variable_any Changed;
  bool IsPaused = false;
  bool IsOver = false;
};

Stream::Stream(unsigned source, SoundFile::Bytes file, double position, bool loops)
    : _state(std::make_shared<State>(source, std::move(file), loops)) {
  StartWorker("music", [state = _state, position](const std::stop_token& stop) { state->Play(position, stop); });
}
Stream::~Stream() {
  const std::lock_guard guard(_state->Lock);
  _state->IsOver = true;
  _state->Changed.notify_all();
}

void Stream::SetLoops(bool loops) { _state->Loops = loops; }
bool Stream::Ends() const { return _state->IsRead; }

void Stream::Pause() {
  const std::lock_guard guard(_state->Lock);
  _state->IsPaused = true;
  alSourcePause(_state->Source);
}
void Stream::Resume() {
  const std::lock_guard guard(_state->Lock);
  if (std::exchange(_state->IsPaused, false)) alSourcePlay(_state->Source);
}

/// The next piece; in a loop the beginning follows the end without a gap.
size_t Stream::State::Read(SoundFile& file, std::vector<short>& piece) const {
  const size_t frames = piece.size() / file.Channels();
  size_t read = file.Read(piece.data(), frames);
  if (read < frames && Loops) {
    file.Seek(0);
    read += file.Read(piece.data() + read * file.Channels(), frames - read);
  }
  return read;
}

void Stream::State::Play(double position, const std::stop_token& stop) {
  using namespace std::chrono_literals;
  SoundFile file(File);
  file.Seek(position);
  std::vector<short> piece(file.Rate() / 4 * file.Channels());  // 0.25 s
  std::array<ALuint, 4> buffers;
  alGenBuffers(buffers.size(), buffers.data());
  std::vector<ALuint> idle(buffers.begin(), buffers.end());

  std::unique_lock lock(Lock);
  while (!IsOver && !stop.stop_requested()) {
    ALint state, played;
    alGetSourcei(Source, AL_SOURCE_STATE, &state);
    alGetSourcei(Source, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; played--) alSourceUnqueueBuffers(Source, 1, &idle.emplace_back());
    // It also stops when the next piece was late.
    if (state != AL_PLAYING && !IsPaused && idle.size() < buffers.size()) alSourcePlay(Source);
    if (idle.empty() || IsRead) {
      Changed.wait_for(lock, stop, 50ms, [this] { return IsOver; });
      continue;
    }

    lock.unlock();
    const size_t frames = Read(file, piece);
    IsRead = frames == 0;
    lock.lock();
    if (IsRead) continue;
    alBufferData(idle.back(), file.Channels() == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16, piece.data(),
                 static_cast<ALsizei>(frames * file.Channels() * sizeof(short)), file.Rate());
    alSourceQueueBuffers(Source, 1, &idle.back());
    idle.pop_back();
  }
  alDeleteSources(1, &Source);
  alDeleteBuffers(buffers.size(), buffers.data());
}
