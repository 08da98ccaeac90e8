#include "app/console/Communicator.h"

#include "engine/asset/Identifiers.h"
#include "engine/net/Tcp.h"
#include "engine/net/Threads.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"

namespace CLI {

struct Communicator::Shared {
  std::optional<TcpListener> Listener;  // none when the client itself has connected
  const std::string Token = NewIdentifier();
  const std::string Welcome;

  std::mutex Lock;
  bool Ended = false;
  std::vector<std::shared_ptr<TcpStream>> Streams;
  std::vector<Job> Jobs;
  std::vector<Job> Refused;  // with the reasons in the place of lines
};

std::string Result::ToString() const {
  return Clock::Local().ToString("yyyy-MM-dd HH:mm:ss") + " [" + EnumName(Type) + "]\n" + Message + "\n";
}

Communicator::Communicator(int port, Func<Result(Job)> executeJob, std::string welcomeMessage)
    : _shared(new Shared{.Welcome = std::move(welcomeMessage)}), _executeJob(std::move(executeJob)) {
  _shared->Listener.emplace(port);
  StartWorker("console", [shared = _shared](std::stop_token) { Accept(shared); });
}

Communicator::Communicator(std::shared_ptr<TcpStream> peer, Func<Result(Job)> executeJob, std::string welcomeMessage)
    : _shared(new Shared{.Welcome = std::move(welcomeMessage)}), _executeJob(std::move(executeJob)) {
  Serve(_shared, std::move(peer));
}

Communicator::~Communicator() {
  if (_shared->Listener) _shared->Listener->Close();
  const std::lock_guard guard(_shared->Lock);
  _shared->Ended = true;
  for (const auto& stream : _shared->Streams) stream->Close();
}

int Communicator::Port() const { return _shared->Listener->Port(); }

bool Communicator::Connected() const {
  const std::lock_guard guard(_shared->Lock);
  return !_shared->Streams.empty();
}

const std::string& Communicator::Token() const { return _shared->Token; }

void Communicator::Accept(const std::shared_ptr<Shared>& shared) {
  while (auto stream = shared->Listener->Accept()) Serve(shared, std::move(stream));
}

void Communicator::Serve(const std::shared_ptr<Shared>& shared, std::shared_ptr<TcpStream> stream) {
  const std::lock_guard guard(shared->Lock);
  if (shared->Ended) return;
  shared->Streams.push_back(stream);
  StartWorker("console reader", [shared, stream](std::stop_token) {
    Read(shared, stream);
    // A program that has closed only its own side still gets its answers: the stream closes when nobody holds it any
    // more.
    const std::lock_guard guard(shared->Lock);
    std::erase(shared->Streams, stream);
  });
}

static void Answer(TcpStream& stream, const Result& result) {
  // A program that doesn't read its answers must not keep the game waiting.
  if (!stream.Write(result.ToString(), 0.1)) stream.Close();
}

void Communicator::Read(const std::shared_ptr<Shared>& shared, const std::shared_ptr<TcpStream>& stream) {
  constexpr size_t kLongest = 64 * 1024;
  // Answers tell the time, and the clock belongs to the main thread.
  const auto refuse = [&](const char* why) {
    const std::lock_guard guard(shared->Lock);
    shared->Refused.push_back({stream, why});
  };
  stream->Write(shared->Welcome + "\n", 1);

  bool trusted = false;
  std::string text;
  for (auto bytes = stream->Read(); bytes && !bytes->empty(); bytes = stream->Read()) {
    text += *bytes;
    for (size_t end; (end = text.find('\n')) != text.npos;) {
      std::string line(Trim(std::string_view(text).substr(0, end)));
      text.erase(0, end + 1);
      if (!trusted && line != shared->Token) {
        return refuse("The first line has to be the token, which stands in the log of the client.");
      }
      trusted = true;
      const std::lock_guard guard(shared->Lock);
      shared->Jobs.push_back({stream, std::move(line)});
    }
    if (text.size() > kLongest) return refuse("The line is too long.");
  }
}

void Communicator::ProcessJobs() {
  // A command may switch the console off, which destroys this object.
  const auto shared = _shared;
  const auto executeJob = _executeJob;
  std::vector<Job> jobs, refused;
  {
    const std::lock_guard guard(shared->Lock);
    jobs.swap(shared->Jobs);
    refused.swap(shared->Refused);
  }
  for (const Job& job : refused) {
    Answer(*job.Stream, Result::Error(job.Data));
    job.Stream->Close();
  }
  for (const Job& job : jobs) {
    if (shared->Ended) return;
    Result result;
    try {
      result = job.Data == shared->Token ? Result::Success("Ready") : executeJob(job);
    } catch (const std::exception& error) {
      Log::Exception(error, job.Data);
      result = Result::Error(error.what());
    }
    Answer(*job.Stream, result);
  }
}

}  // namespace CLI
