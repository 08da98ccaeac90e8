/*
 * Runs the web request wrappers, the request pool and the data helpers against a real HTTP server
 * that lives in the same process on a loopback port. The server echoes method, content type and
 * body, so the answer itself shows how a request was sent. After a request is started, RunUntil
 * pumps posted work and frames until it is done, and only then is the result checked. The last
 * test also redirects the global folders to a temporary place and puts them back at its end.
 */
#include <doctest/doctest.h>
#include <httplib.h>

#include <fstream>

#include "core/data/PersistentDataUtils.h"
#include "core/net/WebRequestPool.h"
#include "engine/asset/Folders.h"
#include "engine/asset/SecretStore.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Network.h"
#include "engine/net/Threads.h"
#include "engine/net/WebRequest.h"
#include "engine/object/Frame.h"
#include "platform/Utility.h"
#include "tests/Heard.h"

namespace {

/// Tells what it was asked, with the status that the path names.
class EchoServer {
 public:
  EchoServer() {
    // The digits of the path become the status: "/404" gives matches[1] = "404" and so a 404
    // reply. A request without a Content-Type leaves an empty word between the two blanks, which
    // is why a plain GET reads "GET" with two blanks after it.
    const auto answer = [](const httplib::Request& request, httplib::Response& reply) {
      reply.status = std::stoi(request.matches[1]);
      reply.set_content(request.method + " " + request.get_header_value("Content-Type") + " " + request.body, "text");
    };
    _server.Get("/(\\d+)", answer).Post("/(\\d+)", answer);
    // One request per connection, so that stopping the server need not wait for an idle connection
    // that is being kept alive.
    _server.set_keep_alive_max_count(1);
    // The system picks a free port. Binding happens before the thread starts, so Port is settled
    // by the time the constructor returns.
    Port = _server.bind_to_any_port("127.0.0.1");
    // The constructor spins below until the server reports that it runs; otherwise a request or
    // the destructor's stop() could come before it listens.
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
  }
  ~EchoServer() {
    // The order matters: stop() makes listen_after_bind return, and join() would otherwise wait
    // forever.
    _server.stop();
    _thread.join();
  }
  std::string operator/(int status) const {
    return "http://127.0.0.1:" + std::to_string(Port) + "/" + std::to_string(status);
  }
  int Port;

 private:
  httplib::Server _server;
  std::thread _thread;
};

// Gives the program up to 5,000 rounds of a millisecond's sleep, delivery of posted work and one
// frame, so a request that never ends becomes a failed check instead of a hang. The condition is
// asked before each round and once more at the end, so it must bear being called repeatedly.
bool RunUntil(const std::function<bool()>& done) {
  for (int i = 0; i < 5'000 && !done(); i++) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    DeliverPosted();
    Frame::Step();
  }
  return done();
}

}  // namespace

TEST_CASE("a wrapper asks one question at a time") {
  EchoServer server;
  const auto object = SceneObject::Create("web");
  auto& wrapper = object->Add<WebRequestWrapper>();
  std::string answer;
  // Folds success, error and bytes into one string, so a single comparison covers all three: "+"
  // or "-" comes first, then the error, then the bytes.
  const WebRequestWrapper::Callback keep = [&](bool success, const std::string& error, const std::string& bytes) {
    answer = (success ? "+" : "-") + error + bytes;
  };
  using Form = std::map<std::string, std::string>;

  // A present form selects the form overload, otherwise the JSON text is sent. A form without
  // entries goes out as GET. The map sorts its keys, so "a b" comes before "c"; the blank becomes
  // %20 and "ü" its two UTF-8 bytes, %C3%BC. Status 201 counts as a failure here but still
  // delivers its body, whereas 404 yields only a message.
  const std::tuple<int, std::optional<Form>, std::string, std::string> cases[] = {
      {200, Form{{"a b", "ü&"}, {"c", ""}}, "", "+POST application/x-www-form-urlencoded a%20b=%C3%BC%26&c="},
      {200, Form(), "", "+GET  "},
      {200, {}, R"({"a":1})", R"(+POST application/json {"a":1})"},
      {200, {}, "", "+GET  "},
      {201, {}, "", "-201\nGET  "},
      {404, {}, "", "-The server answered with status 404."},
  };
  for (const auto& [status, form, json, expected] : cases) {
    CAPTURE(expected);
    CHECK(
        (form ? wrapper.Communicate(server / status, *form, keep) : wrapper.Communicate(server / status, json, keep)));
    // The wrapper refuses a question while it is busy, so each case has to end before the next one
    // begins.
    CHECK(RunUntil([&] { return wrapper.IsDown(); }));
    CHECK(answer == expected);
  }

  auto& download = object->Add<DownloadWrapper>();
  // Unlike the wrapper above, this one takes 201 as a success. A missing body makes a GET, and the
  // bytes 1 and 2 are posted unchanged.
  const std::tuple<int, std::optional<std::string>, std::string> downloads[] = {
      {201, "\1\2", "+POST application/x-www-form-urlencoded \1\2"},
      {200, "", "+POST application/x-www-form-urlencoded "},
      {200, {}, "+GET  "},
      {404, "\1\2", "-The server answered with status 404."},
  };
  for (const auto& [status, post, expected] : downloads) {
    CHECK(download.Communicate(server / status, post, keep));
    CHECK(RunUntil([&] { return download.IsDown(); }));
    CHECK(answer == expected);
  }

  Heard heard;
  // The second question is refused at once and logged, while the first goes on. When that one is
  // done the component removes itself, so the reference must not be used after the wait.
  wrapper.DestroyAfterDone = true;
  CHECK(wrapper.Communicate(server / 200, ""));
  CHECK(!wrapper.Communicate(server / 200, ""));
  CHECK(heard.Texts == std::vector<std::string>{"WebRequestWrapper is in working"});
  CHECK(RunUntil([&] { return !object->Get<WebRequestWrapper>(); }));
  DestroyNow(object);
}

TEST_CASE("a pool has an idle wrapper for everybody") {
  EchoServer server;
  WebRequestPool pool;
  WebRequestWrapper& first = pool.Spawn();
  // Spawn does not reserve what it returns: until a request is started on it, the same wrapper is
  // handed out again and the count stays at 1.
  CHECK(&pool.Spawn() == &first);
  CHECK(pool.GetCount() == 1);
  first.Communicate(server / 200, "");
  CHECK(pool.AnyWebRequestWorking());
  CHECK(&pool.Spawn() != &first);
  CHECK(pool.GetCount() == 2);
  CHECK(RunUntil([&] { return !pool.AnyWebRequestWorking(); }));
  // Once its request has ended, the first wrapper is preferred again over the second one.
  CHECK(&pool.Spawn() == &first);
  pool.Clear();
  CHECK(pool.GetCount() == 0);
  CHECK(&pool.Spawn() != &first);
  pool.Destroy();
  Frame::Step();
}

TEST_CASE("the client knows its network and its data") {
  // Forces the answer about reachability; reset() below drops the forced value so that it does not
  // leak into later tests.
  Network::Answer = false;
  CHECK(!Common::Utility::InternetReachabe());
  Network::Answer.reset();

  // The ten letters of the label and the 40 blanks make 50 characters before the tab.
  CHECK(Common::Utility::GetSystemInfo().find("deviceType" + std::string(40, ' ') + "\tDesktop") != std::string::npos);

  EchoServer server;
  const auto request = Common::Utility::PostJson(server / 200, "");
  request->Send();
  CHECK(RunUntil([&] { return request->Done; }));
  CHECK(request->Bytes == "POST application/json ");

  // The process id keeps test runs that go on side by side out of each other's folder.
  const std::string folder = std::filesystem::temp_directory_path() / ("reset." + std::to_string(getpid()));
  // The pair holds copies of both paths, not references, so std::tie can restore them at the end
  // of the test.
  const std::pair before(Folders::Writable, Folders::Cache);
  Folders::Writable = folder + "/writable";
  Folders::Cache = folder + "/cache";
  std::filesystem::create_directories(Folders::Cache + "/part");
  using Data = Common::PersistentDataUtils;
  CHECK(!Data::GetPersistentFile("photos/1.png"));
  CHECK(Data::SaveData("photos/1.png", "bytes"));
  CHECK(ReadFile(Data::GetPersistentFile("photos/1.png").value()) == "bytes");
  CHECK(Data::IsDirectoryWritable(Folders::Writable + "/photos"));
  CHECK(!Data::IsDirectoryWritable(Folders::Writable + "/photos/1.png"));
  // "photos/1.png" is a file and cannot serve as a folder, so this save fails, and the file keeps
  // its bytes.
  CHECK(!Data::SaveData("photos/1.png/2.png", "bytes"));
  CHECK(ReadFile(Data::GetPersistentFile("photos/1.png").value()) == "bytes");
  StoredSettings::Set("VersionCode", 7);
  SecretStore::Set("token", "old");
  StoredSettings::Save();
  SecretStore::Save();
  Common::Utility::ResetAllData();
  CHECK(!StoredSettings::Has("VersionCode"));
  // Saving after the reset shows that the secrets are gone from memory too: a remaining token
  // would be written back, and the folder would not be empty.
  SecretStore::Save();
  CHECK(std::filesystem::is_empty(folder));
  // This removes only an empty folder, which the check before it has established.
  std::filesystem::remove(folder);
  std::tie(Folders::Writable, Folders::Cache) = before;
}
