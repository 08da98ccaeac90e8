/*
 * Tests web requests, downloads, raw TCP, worker threads and the delivery of their results,
 * against servers that run inside the test process. Most cases start a TestServer on a free
 * loopback port, point an engine object at one of its paths, wait with Becomes until Done is set
 * and then compare status, bytes and error text. Workers hand their results over with PostToMain,
 * so the thread that made a request sees nothing of the answer before a later delivery. Lambdas
 * given to workers capture locals by reference, which is why a case waits for its workers before
 * it returns.
 */
#include <doctest/doctest.h>
#include <httplib.h>
#include <net/if.h>
#include <openssl/x509.h>
#include <sched.h>
#include <sys/ioctl.h>
#include <unistd.h>

#include "engine/net/Download.h"
#include "engine/net/Network.h"
#include "engine/net/Tcp.h"
#include "engine/net/Threads.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Frame.h"
#include "engine/object/Routine.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"
#include "tests/Becomes.h"
#include "tests/Heard.h"

using namespace std::chrono_literals;

namespace {

// The lines "0" to "99999", 588,890 bytes with their newlines. No two lines are equal, so a piece
// that is lost, repeated or resumed at a wrong offset shows when the bytes are compared.
const std::string File = [] {
  std::string bytes;
  for (int i = 0; i < 100'000; i++) bytes += std::to_string(i) + "\n";
  return bytes;
}();

/// A server on this machine, with all the faults of a bad network.
template <class Kind = httplib::Server>
class TestServer {
 public:
  // Hands its arguments on to the server class, as an SSLServer needs a certificate and a key. It
  // returns only once the server is running, so a test can use its address at once.
  template <class... A>
  explicit TestServer(A... arguments) : _server(arguments...) {
    _server.Get("/file", [](const httplib::Request&, httplib::Response& reply) { reply.set_content(File, "bytes"); });
    _server.Post("/echo", [](const httplib::Request& request, httplib::Response& reply) {
      reply.set_content(request.get_header_value("Content-Type") + " " + request.body, "text/plain");
    });
    _server.Get("/missing", [](const httplib::Request&, httplib::Response& reply) {
      reply.status = 404;
      reply.set_content("<h1>Not here</h1>", "text/html");
    });
    _server.Get("/to", [](const httplib::Request& request, httplib::Response& reply) {
      reply.set_redirect(request.get_param_value("url"));
    });
    // Ranges are only served for answers whose size is known.
    _server.Get("/no-ranges", [](const httplib::Request& request, httplib::Response& reply) {
      const_cast<httplib::Request&>(request).ranges.clear();  // or the library would send what was asked for
      reply.set_content(File, "bytes");
    });
    _server.Get("/breaks-off", [](const httplib::Request&, httplib::Response& reply) {
      // Promises the size of File but sends 1000 bytes: the second call comes with at == 1000,
      // returns false and so ends the connection early.
      reply.set_content_provider(File.size(), "bytes", [](size_t at, size_t, httplib::DataSink& sink) {
        return at == 0 && sink.write(File.data(), 1000);
      });
    });
    _server.Get("/stalls", [this](const httplib::Request&, httplib::Response& reply) {
      // Sends 1000 bytes like the path above, but then holds the connection open in silence until
      // the destructor sets _ends.
      reply.set_content_provider(File.size(), "bytes", [this](size_t at, size_t, httplib::DataSink& sink) {
        if (at == 0) return sink.write(File.data(), 1000);
        while (!_ends) std::this_thread::sleep_for(1ms);
        return false;
      });
    });
    _server.set_post_routing_handler([](const httplib::Request&, httplib::Response& reply) {
      if (reply.status == 416) reply.set_header("Content-Range", "bytes */" + std::to_string(File.size()));
    });
    _server.set_keep_alive_max_count(1);  // else stopping waits for idle connections
    // Binding comes before the thread starts, so _port is set before anyone can ask for an
    // address.
    _port = _server.bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
  }
  ~TestServer() {
    // This has to come before the join: a handler of /stalls loops until it sees the flag, and the
    // server's thread can't end while a handler still runs.
    _ends = true;
    _server.stop();
    _thread.join();
  }

  // The path comes without a leading slash. The scheme is http for an SSLServer too, so a test
  // that wants https has to replace it.
  std::string operator/(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_port) + "/" + path;
  }

 private:
  Kind _server;
  // Atomic, because handlers read it on the server's threads while the destructor writes it.
  std::atomic<bool> _ends = false;
  int _port;
  std::thread _thread;
};

}  // namespace

// A post made during a delivery waits for the next one, so 4 arrives a step after 1 and 3. The
// error of the second post is logged and doesn't keep the third from running.
TEST_CASE("what workers post runs in the next delivery step, in order") {
  Heard log;
  std::vector<int> order;
  // Waiting for the worker makes sure that all its posts are queued before order is checked. It is
  // still empty then, as the worker only queues them.
  StartWorker("poster", [&] {
    PostToMain([&] {
      order.push_back(1);
      PostToMain([&] { order.push_back(4); });
    });
    PostToMain([&] { throw Error("the second one fails"); });
    PostToMain([&] { order.push_back(3); });
  }).wait();
  CHECK(order.empty());
  DeliverPosted();
  CHECK(order == std::vector{1, 3});
  REQUIRE(log.Texts.size() == 1);
  CHECK(log.Texts[0].ends_with("the second one fails"));
  DeliverPosted();
  CHECK(order == std::vector{1, 3, 4});
}

TEST_CASE("a frame's rest ends early only when something is over that the game waits for") {
  const auto rest = [](std::chrono::steady_clock::duration time) {
    const auto began = std::chrono::steady_clock::now();
    RestUntil(began + time);
    return std::chrono::steady_clock::now() - began;
  };
  RestUntil({});  // for what was over before
  StartWorker("awaited", [] { std::this_thread::sleep_for(10ms); });
  // The worker ends after about 10 ms and wakes the rest. The wide bound of 15 s only has to tell
  // an early end from the full 30 s, even on a slow machine.
  CHECK(rest(30s) < 15s);
  const Awaited download;
  PostToMain([] {});  // of its progress
  // While an Awaited exists, a mere post must not cut the rest short, so the full 20 ms pass.
  CHECK(rest(20ms) >= 20ms);
  Frame::Step();
}

TEST_CASE("workers are asked to stop at the end, and their errors are logged") {
  Heard log;
  std::atomic<int> ended = 0;
  StartWorker("patient", [&](std::stop_token stop) {
    while (!stop.stop_requested()) std::this_thread::sleep_for(1ms);
    // Started after the stop was requested: JoinWorkers has to wait for such a late worker too, or
    // ended would be 1.
    StartWorker("late", [&] { ended++; });
    ended++;
    throw Error("no more work");
  });
  JoinWorkers();
  CHECK(ended == 2);
  // What a worker logs is kept back until this call, so the message can be looked for only after
  // it.
  Log::DeliverFromWorkers();
  REQUIRE(log.Texts.size() == 1);
  CHECK(log.Texts[0] == "The worker \"patient\" failed: no more work");
}

TEST_CASE("what is sent as the program ends still arrives") {
  TestServer server;
  const auto last = New<WebRequest>(server / "echo");
  last->Method = "POST";
  last->Send();
  // Joining right after Send must let the request finish, not drop it. Its result is still only
  // queued then, and Becomes waits for its delivery.
  JoinWorkers();
  REQUIRE(Becomes([&] { return last->Done; }));
  CHECK(last->Status == 200);
}

TEST_CASE("web requests deliver what the server says, in a later frame") {
  TestServer server;
  const auto post = New<WebRequest>(server / "echo");
  post->Method = "POST";
  post->ContentType = "application/json";
  post->Body = R"({"a": 1})";
  const auto missing = New<WebRequest>(server / "missing");
  post->Send();
  missing->Send();
  // Time enough for the local server to answer. Nothing is delivered meanwhile, so the request
  // must still look untouched.
  std::this_thread::sleep_for(20ms);
  CHECK_FALSE(post->Done);
  CHECK(post->Status == 0);

  REQUIRE(Becomes([&] { return post->Done && missing->Done; }));
  CHECK(post->Status == 200);
  CHECK(post->Bytes == R"(application/json {"a": 1})");
  CHECK(post->ErrorText == "");
  // A 404 is an answer and not a network error: status and body are kept, and only ErrorText tells
  // of the failure.
  CHECK(missing->Status == 404);
  CHECK(missing->Bytes == "<h1>Not here</h1>");
  CHECK_FALSE(missing->NetworkError);
  CHECK(missing->ErrorText != "");
  // A request object can be sent only once, even after it is done.
  CHECK_THROWS_AS(post->Send(), ArgumentError);
}

// The url is taken by value because the routine goes on after the caller's expression has ended.
// The string behind content must outlive the routine. On failure the error text ends up in
// content, so a failed comparison shows the reason.
static Routine Fetch(std::string url, std::string& content) {
  const auto request = New<WebRequest>(url);
  co_await request->Send();
  content = request->Bytes + request->ErrorText;
}

TEST_CASE("a routine waits for a web request") {
  TestServer server;
  std::string content;
  const TaskHandle task = Task::Run(Fetch(server / "file", content));
  REQUIRE(Becomes([&] { return task->Done; }));
  CHECK(content == File);
}

/// A server whose certificate nobody vouches for.
struct SelfSigned {
  EVP_PKEY* Key = EVP_EC_gen("P-256");
  X509* Certificate = X509_new();

  SelfSigned() {
    // Valid from 1000 seconds ago to 1000 seconds ahead, so the dates are no reason to reject it.
    X509_gmtime_adj(X509_getm_notBefore(Certificate), -1000);
    X509_gmtime_adj(X509_getm_notAfter(Certificate), 1000);
    X509_NAME* name = X509_get_subject_name(Certificate);
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("127.0.0.1"), -1, -1, 0);
    // Issuer and subject are the same, which makes the certificate its own authority.
    X509_set_issuer_name(Certificate, name);
    X509_set_pubkey(Certificate, Key);
    // Signing comes last because the signature covers all fields set above.
    X509_sign(Certificate, Key, EVP_sha256());
  }
  ~SelfSigned() {
    X509_free(Certificate);
    EVP_PKEY_free(Key);
  }
};

TEST_CASE("web requests tell why there is no answer") {
  TestServer server;
  const TcpListener elsewhere(0, true);
  SelfSigned own;
  TestServer<httplib::SSLServer> unknown(own.Certificate, own.Key);
  std::string checked = unknown / "file";
  checked.replace(0, 4, "https");
  const struct {
    std::string url, reason;
    float timeout = 10;
  } cases[] = {
      {server / "breaks-off", " bytes "},
      {server / "stalls", "timed out", 0.1f},
      {server / "to?url=file:///etc/hostname", "Protocol \"file\""},
      {"ftp://127.0.0.1/file", "no https address"},
      {"http://example.com/", "no https address"},
      {"http://127.0.0.1@example.com/", "no https address"},
      {server / "to?url=http://127.0.0.2:" + std::to_string(elsewhere.Port()), "no https address"},
      {"", "Nothing says"},
      {"http://127.0.0.1:1/", "connect"},
      {"file:///etc/hostname", "no https address"},
      {checked, "certificate"},
  };
  Heard log;
  for (const auto& [url, reason, timeout] : cases) {
    for (const size_t lines : {1, 0}) {  // the log has it once, and not for each try
      CAPTURE(url);
      const auto request = New<WebRequest>(url);
      request->Timeout = timeout;
      request->Send();
      REQUIRE(Becomes([&] { return request->Done; }));
      CHECK(request->NetworkError);
      // No partial result is left: "breaks-off" did send a status of 200 and 1000 bytes, yet the
      // request shows neither.
      CHECK(request->Status == 0);
      CHECK(request->Bytes == "");
      CAPTURE(request->ErrorText);
      CHECK(request->ErrorText.find(reason) != std::string::npos);
      CHECK(log.Take().size() == lines);
    }
  }
}

TEST_CASE("an order is sent once, also when its answer gets lost") {
  TcpListener server(0);
  std::atomic<int> orders = 0;
  const auto serving = StartWorker("server", [&] {
    // Accept gives null once the listener is closed, which ends this worker.
    while (const auto client = server.Accept()) {
      std::string heard;
      for (auto more = client->Read(); more && !more->empty(); more = client->Read()) {
        heard += *more;
        // A request may arrive in several pieces, so they are gathered until the body's last words
        // are there.
        if (!heard.ends_with("one plane")) continue;
        heard.clear();
        if (++orders > 1) break;  // the connection ends before the answer
        client->Write("HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
      }
    }
  });
  for (const bool fails : {false, true}) {
    const auto request = New<WebRequest>("http://127.0.0.1:" + std::to_string(server.Port()));
    request->Method = "POST";
    request->Body = "one plane";
    request->Send();
    REQUIRE(Becomes([&] { return request->Done; }));
    // The second order is heard but not answered, so it must fail. A repeated try would raise
    // orders to 3.
    CHECK(request->NetworkError == fails);
  }
  CHECK(orders == 2);
  // Closing frees the worker from Accept. It uses server and orders by reference, so it has to end
  // before they go.
  server.Close();
  serving.wait();
}

// One request is dropped while its server stalls, the other while its answer waits for delivery.
// There is nothing to check afterwards: the delivery just has to cope with requests that nobody
// holds any more.
TEST_CASE("a dropped web request never comes back") {
  TestServer server;
  auto waiting = New<WebRequest>(server / "stalls");
  auto answered = New<WebRequest>(server / "file");
  waiting->Send();
  answered->Send();
  std::this_thread::sleep_for(20ms);  // its answer is there, but not delivered
  waiting = nullptr;
  answered = nullptr;
  DeliverPosted();
}

TEST_CASE("downloads tell how they end") {
  TestServer server;
  const auto size = static_cast<int64_t>(File.size());
  // With 588,890 bytes in File, a start at 587,890 gets 206 and the last 1000 bytes, while a start
  // at the very end gets 416 and is complete with nothing received. If the server ignores the
  // range and answers 200 from the beginning, nothing is taken, as it would not fit behind the
  // bytes that the caller has.
  const struct {
    std::string path;
    int64_t from;
    DownloadEnd end;
    int status;
    int64_t received;
  } cases[] = {
      {"file", 0, DownloadEnd::Complete, 200, size},        {"file", size - 1000, DownloadEnd::Complete, 206, 1000},
      {"file", size, DownloadEnd::Complete, 416, 0},        {"missing", 0, DownloadEnd::Refused, 404, 0},
      {"no-ranges", 0, DownloadEnd::Complete, 200, size},   {"no-ranges", 1000, DownloadEnd::RangeIgnored, 200, 0},
      {"breaks-off", 0, DownloadEnd::BrokenOff, 200, 1000}, {"stalls", 0, DownloadEnd::Stalled, 200, 1000},
  };
  for (const auto& [path, from, end, status, received] : cases) {
    CAPTURE(path);
    CAPTURE(from);
    // Plays a file of which the first bytes were loaded earlier; the callback appends the rest.
    std::string bytes = File.substr(0, from);
    const double patience = end == DownloadEnd::Stalled ? 1 : 60;  // a busy machine may pause as well
    const auto download = New<Download>(
        server / path, from, [&](std::string_view piece) { bytes += piece; }, patience);
    REQUIRE(Becomes([&] { return download->Done; }));
    CHECK(EnumName(download->End) == EnumName(end));
    CHECK(download->Status == status);
    CHECK(download->Received == received);
    CHECK(download->ErrorText.empty() == (end == DownloadEnd::Complete));
    // Holds for failures too: what was received follows the old bytes without gap or overlap, and
    // the page of a 404 is not taken for content.
    CHECK(bytes == File.substr(0, from + received));
  }

  // Any web server will do, since the caller verifies the file.
  const auto unreachable = New<Download>("http://127.0.0.2:1/", 0, [](std::string_view) {});
  const auto own = New<Download>("file:///etc/hostname", 0, [](std::string_view) {});
  const auto full = New<Download>(server / "file", 0, [](std::string_view) { throw FileError("The disk is full."); });
  REQUIRE(Becomes([&] { return unreachable->Done && own->Done && full->Done; }));
  CHECK(unreachable->End == DownloadEnd::Unreachable);
  CHECK(unreachable->ErrorText.find("connect") != std::string::npos);
  CHECK(own->Received == 0);
  // An error thrown by the callback ends the download, and its text becomes the download's own.
  CHECK(full->End == DownloadEnd::NotTaken);
  CHECK(full->ErrorText == "The disk is full.");
}

TEST_CASE("a cancelled download leaves its file alone") {
  TestServer server;
  auto file = std::make_unique<std::string>();
  const auto download = New<Download>(server / "stalls", 0, [&](std::string_view piece) {
    // Makes the callback slow, so that Cancel is more likely to meet it at work.
    std::this_thread::sleep_for(10ms);
    *file += piece;
  });
  REQUIRE(Becomes([&] { return download->Received == 1000; }));
  CHECK(download->Size == static_cast<int64_t>(File.size()));
  download->Cancel();
  CHECK(*file == File.substr(0, 1000));
  // From Cancel's return on, the callback must not run again, since it would write through this
  // null pointer.
  file = nullptr;
  CHECK(download->End == DownloadEnd::Cancelled);
}

TEST_CASE("TCP connections carry text both ways, and any thread can end them") {
  TcpListener listener(0);
  std::string reason;
  try {
    // A port in use must be refused with the system's reason, not shared in silence.
    TcpListener again(listener.Port());
  } catch (const Error& error) {
    reason = error.what();
  }
  CHECK(reason == "Port " + std::to_string(listener.Port()) + " can't be listened at: Address already in use");

  const auto client = TcpStream::Connect("127.0.0.1", listener.Port(), 1);
  const auto server = listener.Accept(1);
  REQUIRE(server);
  // Nullopt means that the time ran out with nothing to read; an empty string, as in the reader
  // below, means that the connection is over.
  CHECK(server->Read(0.01) == std::nullopt);
  CHECK(client->Write("help\n"));
  CHECK(server->Read(1) == "help\n");
  // Nobody reads at the other side: the buffers of the system fill up.
  CHECK_FALSE(server->Write(std::string(50'000'000, 'x'), 0.05));

  const auto blockedRead = StartWorker("reader", [&] { CHECK(server->Read() == ""); });
  const auto blockedAccept = StartWorker("listener", [&] { CHECK(listener.Accept() == nullptr); });
  // Gives both workers time to block, so that Close has to wake them and doesn't just come first.
  std::this_thread::sleep_for(10ms);
  server->Close();
  listener.Close();
  CHECK(blockedRead.wait_for(10s) == std::future_status::ready);
  CHECK(blockedAccept.wait_for(10s) == std::future_status::ready);
  CHECK_THROWS_AS(TcpStream::Connect("127.0.0.1", listener.Port(), 1), Error);
}

/// From now on this thread has no network but the machine's own. Only root can do that.
static bool LeaveNetwork() {
  // Moves only the calling thread into a new, empty network namespace, so it must run on a worker
  // of its own and never on the test's thread.
  if (unshare(CLONE_NEWNET) != 0) return false;
  // The kind of socket doesn't matter: ioctl only needs one to reach the interfaces. In a new
  // namespace the loopback interface is down until it is switched on.
  const int any = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  ifreq loopback{.ifr_ifrn = {"lo"}, .ifr_ifru = {.ifru_flags = IFF_UP}};
  const bool isUp = ioctl(any, SIOCSIFFLAGS, &loopback) == 0;
  close(any);
  return isUp;
}

TEST_CASE("without a network only servers on this machine are reachable, and none when a start-up option says so") {
  StartWorker("offline", [] {
    const bool isOffline = LeaveNetwork();
    WARN_MESSAGE(isOffline, "Not tested: only root can leave the network.");
    if (!isOffline) return;
    for (const char* here : {"http://127.0.0.1:80/game", "http://localhost", "127.0.0.1:80"}) {
      CHECK(Network::Reachable(here));
    }
    for (const char* away : {"", "https://192.0.2.7/game", "https://example.org", "http://[2001:db8::1]:80"}) {
      CHECK_FALSE(Network::Reachable(away));
    }
  }).wait();
  // This setting is shared by the whole program and overrides what would be found out, even for
  // loopback. It is reset below, or later cases would find no network.
  Network::Answer = false;
  CHECK_FALSE(Network::Reachable("http://127.0.0.1"));
  Network::Answer.reset();
}
