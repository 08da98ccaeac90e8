#include "engine/net/WebTransfer.h"

#include <curl/curl.h>

#include "engine/net/Network.h"
#include "engine/net/Threads.h"

using SteadyClock = std::chrono::steady_clock;

/// The thread on which all transfers run. It begins with the first one.
class WebThread {
 public:
  static WebThread& Get() {
    static auto* thread = new WebThread;  // never destroyed: transfers may be cancelled until the very end
    return *thread;
  }

  void Start(std::shared_ptr<WebTransfer> transfer);
  std::future<void> Cancel(std::shared_ptr<WebTransfer> transfer);

 private:
  /// A transfer under way.
  struct Running {
    Running(CURLM* all, std::shared_ptr<WebTransfer> transfer);
    ~Running();
    static size_t Write(char* bytes, size_t, size_t count, Running* self);
    /// Asked before anything is sent, also after a redirection.
    static int Permit(Running* self, char*, char*, int, int);
    bool Permits(const std::string& url);
    SteadyClock::time_point Deadline() const;

    CURLM* const All;
    const std::shared_ptr<WebTransfer> Transfer;
    CURL* const Curl = curl_easy_init();
    curl_slist* Headers = nullptr;
    std::array<char, CURL_ERROR_SIZE> Error{};
    std::string Thrown;
    SteadyClock::time_point LastHeard = SteadyClock::now();
  };

  WebThread();
  void Run(std::stop_token stop);
  void Finish(Running* running, CURLcode result);

  CURLM* const _all;
  std::vector<std::unique_ptr<Running>> _running;

  std::mutex _lock;  // guards what follows
  std::vector<std::function<void()>> _commands;
  bool _runs = false;
};

WebTransfer::WebTransfer() = default;
WebTransfer::~WebTransfer() = default;
void WebTransfer::Start() {
  _awaited = std::make_unique<Awaited>();
  WebThread::Get().Start(shared_from_this());
}
std::future<void> WebTransfer::Cancel() { return WebThread::Get().Cancel(shared_from_this()); }

// ---------------------------------------------------------------- the thread

static CURLM* NewMulti() {
  curl_global_init(CURL_GLOBAL_ALL);
  std::atexit(JoinWorkers);  // the cipher library tidies up at exit too, and by then the thread must have ended
  return curl_multi_init();
}

WebThread::WebThread() : _all(NewMulti()) {}

void WebThread::Start(std::shared_ptr<WebTransfer> transfer) {
  std::lock_guard guard(_lock);
  _commands.push_back([this, transfer = std::move(transfer)] {
    _running.push_back(std::make_unique<Running>(_all, transfer));
    Running& running = *_running.back();
    if (!running.Permits(transfer->Url)) Finish(&running, CURLE_UNSUPPORTED_PROTOCOL);
  });
  if (!std::exchange(_runs, true)) StartWorker("web", [this](std::stop_token stop) { Run(stop); });
  curl_multi_wakeup(_all);
}

std::future<void> WebThread::Cancel(std::shared_ptr<WebTransfer> transfer) {
  auto gone = std::make_shared<std::promise<void>>();
  std::future<void> result = gone->get_future();
  std::lock_guard guard(_lock);
  // A command that is dropped, since the thread has ended, drops its promise. That makes the result ready as well.
  if (!_runs) return result;
  _commands.push_back([this, transfer = std::move(transfer), gone = std::move(gone)] {
    std::erase_if(_running, [&](const auto& running) { return running->Transfer == transfer; });
    gone->set_value();
  });
  curl_multi_wakeup(_all);
  return result;
}

void WebThread::Run(std::stop_token stop) {
  constexpr std::chrono::seconds kLastWords(1);  // what the program sends as it ends has that long to arrive
  const std::stop_callback wake(stop, [this] { curl_multi_wakeup(_all); });
  std::vector<std::function<void()>> commands;
  std::optional<SteadyClock::time_point> end;
  while (true) {
    const bool ends = stop.stop_requested();
    {
      std::lock_guard guard(_lock);
      commands.swap(_commands);
    }
    for (const auto& command : commands) command();
    commands.clear();
    if (ends && !end) end = SteadyClock::now() + kLastWords;
    if (ends && (_running.empty() || SteadyClock::now() >= *end)) break;

    int count;
    curl_multi_perform(_all, &count);
    while (const CURLMsg* message = curl_multi_info_read(_all, &count)) {
      Running* running;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &running);
      Finish(running, message->data.result);
    }

    SteadyClock::time_point next = end.value_or(SteadyClock::now() + std::chrono::hours(1));
    for (size_t i = _running.size(); i-- > 0;) {
      const SteadyClock::time_point deadline = _running[i]->Deadline();
      if (deadline <= SteadyClock::now()) {
        Finish(_running[i].get(), CURLE_OPERATION_TIMEDOUT);
      } else {
        next = std::min(next, deadline);
      }
    }
    const auto pause = std::chrono::ceil<std::chrono::milliseconds>(next - SteadyClock::now());
    curl_multi_poll(_all, nullptr, 0, std::max<int>(0, pause.count()), nullptr);
  }

  _running.clear();
  std::lock_guard guard(_lock);
  commands.swap(_commands);  // destroyed without the lock
  _runs = false;
}

void WebThread::Finish(Running* running, CURLcode result) {
  std::string error;
  if (result != CURLE_OK) {
    error = !running->Thrown.empty() ? running->Thrown
            : running->Error[0]      ? running->Error.data()
                                     : curl_easy_strerror(result);
  }
  running->Transfer->End(running->Curl, result, error);
  std::erase_if(_running, [&](const auto& other) { return other.get() == running; });
}

// ---------------------------------------------------------------- one transfer

/// The hosts that are reached without a proxy: those of the settings, and always this machine.
static std::string DirectHosts() {
  const char* hosts = std::getenv("no_proxy");
  if (!hosts) hosts = std::getenv("NO_PROXY");
  return std::string(hosts ? hosts : "") + ",localhost,127.0.0.1,::1";
}

WebThread::Running::Running(CURLM* all, std::shared_ptr<WebTransfer> transfer)
    : All(all), Transfer(std::move(transfer)) {
  for (const std::string& header : Transfer->Headers) Headers = curl_slist_append(Headers, header.c_str());
  curl_easy_setopt(Curl, CURLOPT_URL, Transfer->Url.c_str());
  curl_easy_setopt(Curl, CURLOPT_HTTPHEADER, Headers);
  curl_easy_setopt(Curl, CURLOPT_NOPROXY, DirectHosts().c_str());
  curl_easy_setopt(Curl, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(Curl, CURLOPT_QUICK_EXIT, 1L);  // else `Cancel` would wait for the name look-up
  curl_easy_setopt(Curl, CURLOPT_PRIVATE, this);
  curl_easy_setopt(Curl, CURLOPT_ERRORBUFFER, Error.data());
  curl_easy_setopt(Curl, CURLOPT_WRITEDATA, this);
  curl_easy_setopt(Curl, CURLOPT_WRITEFUNCTION, &Write);

  // Servers may redirect us, but never to a file of this machine; from https to http only if the content is verified.
  const bool mayBeOpen = Transfer->IsVerified || Transfer->Url.starts_with("http:");
  curl_easy_setopt(Curl, CURLOPT_REDIR_PROTOCOLS_STR, mayBeOpen ? "http,https" : "https");
  curl_easy_setopt(Curl, CURLOPT_PREREQFUNCTION, &Permit);
  curl_easy_setopt(Curl, CURLOPT_PREREQDATA, this);
  curl_easy_setopt(Curl, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(Curl, CURLOPT_MAXREDIRS, 10L);

  Transfer->Prepare(Curl);
  curl_multi_add_handle(All, Curl);
}

WebThread::Running::~Running() {
  curl_multi_remove_handle(All, Curl);
  curl_easy_cleanup(Curl);
  curl_slist_free_all(Headers);
  Transfer->_awaited.reset();
}

bool WebThread::Running::Permits(const std::string& url) {
  if (Network::IsSafe(url) || (Transfer->IsVerified && Network::IsWeb(url))) return true;
  Thrown = url.empty() ? "Nothing says where the server is." : "\"" + url + "\" is no https address.";
  return false;
}
int WebThread::Running::Permit(Running* self, char*, char*, int, int) {
  const char* url = "";
  curl_easy_getinfo(self->Curl, CURLINFO_EFFECTIVE_URL, &url);
  return self->Permits(url) ? CURL_PREREQFUNC_OK : CURL_PREREQFUNC_ABORT;
}

size_t WebThread::Running::Write(char* bytes, size_t, size_t count, Running* self) {
  self->LastHeard = SteadyClock::now();
  try {
    self->Transfer->Take(self->Curl, {bytes, count});
    return count;
  } catch (const std::exception& error) {
    self->Thrown = error.what();
    return CURL_WRITEFUNC_ERROR;
  }
}

SteadyClock::time_point WebThread::Running::Deadline() const {
  return LastHeard +
         std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(Transfer->Patience));
}
