#include "local/Updates.h"

#include <doctest/doctest.h>
#include <httplib.h>
#include <sys/ptrace.h>
#include <sys/resource.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "app/update/AppUpdateMgr.h"
#include "app/update/AppUpdateSettings.h"
#include "app/update/BinaryPatch.h"
#include "app/update/ContentTrial.h"
#include "app/update/Installation.h"
#include "app/update/UDownloader.h"
#include "app/update/Utils.h"
#include "core/content/ABManager.h"
#include "core/content/AssetBundleManifest.h"
#include "core/content/Loader.h"
#include "core/crypto/FileHashUtils.h"
#include "engine/asset/Archive.h"
#include "engine/asset/Json.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredFile.h"
#include "engine/asset/StoredSettings.h"
#include "engine/net/Threads.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/type/Error.h"
#include "tests/Becomes.h"
#include "tests/ContentFolder.h"
#include "tests/Heard.h"

using namespace GameFramework;
namespace fs = std::filesystem;

namespace {

constexpr double kFrame = 0.1;  // the pauses before new attempts pass quickly

/// Lines that no two seeds share.
std::string Lines(int seed) {
  std::string text;
  for (unsigned i = 0, number = seed; i < 20'000; i++)
    text += std::to_string(number = number * 1664525 + 1013904223) + "\n";
  return text;
}

/// A client with its content, and the next version of that content for the server.
struct Client : ContentFolder {
  Client() {
    Folders::Platform = "Android";
    Folders::Shipped = root / "old";
    Folders::Writable = root / "writable";
    Folders::Cache = root / "cache";
    fs::create_directories(Folders::Writable);
    ABManager::InitializeEncryption("TestKey");
    StoredSettings::DeleteAll();

    Write("resources/GameConfig.settings.json", R"({"Symbol": "game"})");
    Write("resources/About.settings.json", R"({"VersionCode": 510})");
    Write("packs/Text.txt", "unpacked");
    Write(
        "bundles.json",
        R"({"version": "1", "versionCode": 1, "bundles": [{"name": "kept"}, {"name": "changed"}, {"name": "removed"}]})");
    Write("kept/Text.txt", "kept");
    Write("kept/AppUpdateSettings.settings.json", "{}");
    Write("changed/Text.txt", "old" + Lines(1));
    Write("removed/Text.txt", "removed");
    REQUIRE(Pack() == std::vector<std::string>());
    fs::rename(root / "shipped", root / "old");
    Resources::Open(root / "old/resources");

    Write("bundles.json",
          R"({"version": "2", "versionCode": 2, "bundles": [{"name": "kept"}, {"name": "changed"}, {"name": "new"}]})");
    Write("changed/Text.txt", "new" + Lines(1));
    Write("new/Text.txt", "2new" + Lines(2));
    REQUIRE(Pack() == std::vector<std::string>());
    fs::create_directories(root / "updates");
    fs::rename(root / "shipped/Android", root / "updates/Android");
  }
  ~Client() {
    End();
    Resources::Open("/none");
  }

  void End() {
    if (object) DestroyNow(object);
    object = nullptr;
    ABManager::Unload();
  }
  /// What the boot scene does, up to the content that is installed.
  AppUpdateMgr& Start() {
    End();
    object = SceneObject::Create("Level0");
    auto& updates = object->Add<AppUpdateMgr>();
    updates.SettingsLoader = [this](std::string) {
      const auto settings = New<AppUpdateSettings>();
      settings->BaseUrl = address;
      return settings;
    };
    const auto task = updates.Run(updates.SyncAssetManifest());
    REQUIRE(Becomes([&] { return task->Done; }, kFrame));
    return updates;
  }
  /// The update, with a player who agrees to everything.
  void Update(AppUpdateMgr& updates) {
    updates.OnAssetUpdate += [&](std::string size) {
      offers.push_back(size);
      updates.DecidToDownloadAssetUpdate = true;
    };
    const auto task = updates.Run(updates.CheckVersionAndAssetUpdate());
    REQUIRE(Becomes([&] { return task->Done; }, kFrame));
  }

  /// Which content is loaded: version, and what its bundles say.
  static std::string Loaded() {
    std::string text = ABManager::AssetBundleManifest ? ABManager::AssetBundleManifest->Version : "none";
    for (const std::string& bundle : ABManager::AssetBundleManifest->GetAllAssetBundles()) {
      const auto asset = ABManager::LoadAsset<TextAsset>(bundle, "Text");
      text += " " + bundle + ":" + (asset ? asset->Text.substr(0, 4) : "missing");
    }
    return text;
  }
  static inline const std::string kOld = "1 kept:kept changed:old1 removed:remo";
  static inline const std::string kNew = "2 kept:kept changed:new1 new:2new";

  Ref<SceneObject> object;
  std::string address;
  std::vector<std::string> offers;
};

/// The update server, and the network in front of it.
class Backend {
 public:
  /// Answers in the server's place, or gives false.
  using Fault = std::function<bool(const httplib::Request&, httplib::Response&)>;

  explicit Backend(Client& client, Fault fault = nullptr, int port = 0)
      : _updates(client.root / "updates", client.root / "old") {
    _updates.Serve(_server);
    _server.set_keep_alive_max_count(1);  // else stopping waits for idle connections
    _server.set_pre_routing_handler([fault](const httplib::Request& request, httplib::Response& reply) {
      return fault && fault(request, reply) ? httplib::Server::HandlerResponse::Handled
                                            : httplib::Server::HandlerResponse::Unhandled;
    });
    _server.set_post_routing_handler([&client, this](const httplib::Request& request, httplib::Response& reply) {
      const std::lock_guard guard(_lock);
      if (reply.status == 416) {
        reply.set_header("Content-Range",
                         "bytes */" + std::to_string(fs::file_size(client.root / request.path.substr(1))));
      }
      Asked.push_back(request.path);
      LastBody = request.body;
    });
    _port = port && _server.bind_to_port("127.0.0.1", port) ? port : _server.bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server.listen_after_bind(); });
    while (!_server.is_running()) std::this_thread::yield();
    client.address = "http://127.0.0.1:" + std::to_string(_port);
  }
  ~Backend() {
    _server.stop();
    _thread.join();
  }

  std::vector<std::string> Asked;
  std::string LastBody;
  int Port() const { return _port; }

 private:
  httplib::Server _server;
  Updates _updates;
  std::mutex _lock;
  std::thread _thread;
  int _port;
};

}  // namespace

TEST_CASE("an update comes whole over a bad network") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  CHECK(Client::Loaded() == Client::kOld);

  // At first each connection breaks, then the server dies, and the one that comes back sends wrong bytes once.
  std::atomic<int> broken = 0, wrong = 0;
  std::atomic<bool> patched = false;
  const auto breakOff = [&](const httplib::Request& request, httplib::Response& reply) {
    if (request.path.starts_with("/updates/.patches/")) patched = true;
    if (!request.path.starts_with("/updates/") || request.has_header("Range")) return false;
    const std::string file = ReadFile(client.root / request.path.substr(1));
    reply.set_content_provider(file.size(), "bytes", [file, &broken](size_t at, size_t, httplib::DataSink& sink) {
      broken += at == 0;
      return at == 0 && sink.write(file.data(), file.size() / 2);
    });
    return true;
  };
  auto server = std::make_unique<Backend>(client, breakOff);
  const int port = server->Port();
  float last = 0;
  bool backwards = false;
  updates.OnDownloadProgress += [&](float share, std::string, std::string, std::string) {
    backwards |= share < last && wrong == 0;
    last = share;
  };
  updates.OnAssetUpdate += [&](std::string) { updates.DecidToDownloadAssetUpdate = true; };
  const auto task = updates.Run(updates.CheckVersionAndAssetUpdate());
  REQUIRE(Becomes([&] { return broken == 3; }, kFrame));
  server = nullptr;
  for (int i = 0; i < 20; i++) Frame::Step(0.1);
  CHECK(Client::Loaded() == Client::kOld);
  const auto lieOnce = [&](const httplib::Request& request, httplib::Response& reply) {
    if (!request.path.starts_with("/updates/") || wrong++ > 0) return false;
    reply.set_content("wrong", "bytes");
    return true;
  };
  server = std::make_unique<Backend>(client, lieOnce, port);
  REQUIRE(Becomes([&] { return task->Done; }, kFrame));

  CHECK(Client::Loaded() == Client::kNew);
  CHECK(!backwards);
  CHECK(last == 1);
  CHECK(wrong > 1);
  CHECK(patched);
  CHECK(fs::is_empty(Folders::Cache));

  // The next start has the new content, too, and nothing is offered to it.
  client.Update(client.Start());
  CHECK(Client::Loaded() == Client::kNew);
  CHECK(client.offers.empty());
}

TEST_CASE("what an earlier launch has downloaded whole is installed without a question") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  const Backend server(client);
  bool asked = false;
  updates.OnAssetUpdate += [&](std::string) { asked = true; };
  updates.Run(updates.CheckVersionAndAssetUpdate());
  REQUIRE(Becomes([&] { return asked; }, kFrame));

  httplib::Client web(client.address);
  const Value reply = Json::Parse(web.Post("/update/assetupdate", server.LastBody, "application/json")->body);
  fs::create_directories(Folders::Cache);
  for (const auto& [key, entry] : reply["downloadList"].Entries()) {
    const std::string path = entry["url"].Text().substr(client.address.size());
    fs::copy_file(client.root / path.substr(1), Folders::Cache + "/" + key.Text);
  }
  client.Update(client.Start());
  CHECK(client.offers.empty());
  CHECK(Client::Loaded() == Client::kNew);
}

TEST_CASE("the manifest may write its digests in small letters") {
  Client client;
  const fs::path path = client.root / "updates/Android/Android";
  AssetBundleManifest manifest;
  manifest.FromJson(ReadFile(path));
  for (auto& bundle : manifest.Builds) std::ranges::transform(bundle.Sha1, bundle.Sha1.begin(), ::tolower);
  std::ofstream(path) << manifest.ToJson();
  const Backend server(client);
  client.Update(client.Start());
  CHECK(Client::Loaded() == Client::kNew);
  client.Start();
  CHECK(Client::Loaded() == Client::kNew);
}

TEST_CASE("the rest of an older download gives way to the new one, however long it is") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  const Backend server(client);
  fs::create_directories(Folders::Cache);
  const auto size = fs::file_size(client.root / "updates/Android/new");
  std::ofstream(Folders::Cache + "/Android_new") << std::string(size, 'x');
  client.Update(updates);
  CHECK(Client::Loaded() == Client::kNew);
  CHECK(std::ranges::count(server.Asked, "/updates/Android/new") == 2);
}

TEST_CASE("what is damaged comes whole with the next update, and so does what no patch fits") {
  const auto flip = [](const std::string& bundle) {
    const std::string path = Folders::Writable + "/Android/" + bundle;
    std::string bytes = ReadFile(path);
    bytes[bytes.size() / 2] ^= 1;
    std::ofstream(path, std::ios::binary) << bytes;
  };
  Client client;
  AppUpdateMgr& updates = client.Start();
  std::string bundle = "changed";
  size_t offers = 1;
  SUBCASE("another one in the new release") { flip(bundle); }
  SUBCASE("the same in both") { flip(bundle = "kept"); }
  SUBCASE("a wrong patch") {
    const auto digest = [&](const char* folder) {
      return FileHashUtils::SHA1File((client.root / folder / "Android/changed").string());
    };
    fs::create_directories(client.root / "updates/.patches");
    std::ofstream(client.root / "updates/.patches" / (digest("old") + "-" + digest("updates"))) << "wrong";
    offers = 2;
  }
  Backend server(client);
  client.Update(updates);
  CHECK(client.offers.size() == offers);
  CHECK(Client::Loaded() == Client::kNew);
  CHECK(std::ranges::count(server.Asked, "/updates/Android/" + bundle) == 1);
  CHECK(std::ranges::count(server.Asked, "/updates/Android/new") == 1);
}

TEST_CASE("a download that never succeeds is given up, and the player goes on with the old content") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  Backend server(client, [](const httplib::Request& request, httplib::Response& reply) {
    if (!request.path.ends_with("new")) return false;
    reply.set_content("wrong", "bytes");
    return true;
  });
  std::string reason;
  updates.OnAssetUpdateFailed += [&](std::string why, Action<> goOn) {
    reason = why;
    goOn();
  };
  client.Update(updates);
  CHECK(reason == "file corrupted ");
  CHECK(std::ranges::count(server.Asked, "/updates/Android/new") == 8);
  CHECK(Client::Loaded() == Client::kOld);
}

static Routine Start(AppUpdateMgr& updates, bool& wentOn) {
  co_await updates.CheckVersionAndAssetUpdate();
  wentOn = true;
}

TEST_CASE("a disk that takes no files ends the download at the first attempt") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  const Backend server(client);
  rlimit room;
  getrlimit(RLIMIT_FSIZE, &room);
  SUBCASE("a file where the folder should be") { std::ofstream{Folders::Cache}; }
  SUBCASE("it gets full") {
    std::signal(SIGXFSZ, SIG_IGN);
    const rlimit less{100'000, room.rlim_max};
    setrlimit(RLIMIT_FSIZE, &less);
  }
  Heard log;
  client.Update(updates);
  setrlimit(RLIMIT_FSIZE, &room);
  CHECK((!fs::is_directory(Folders::Cache) || fs::is_empty(Folders::Cache)));  // settings need the room
  CHECK(std::ranges::count_if(log.Texts, [](const auto& text) { return text.find("can't be written") != text.npos; }) ==
        1);
  CHECK(Client::Loaded() == Client::kOld);
}

TEST_CASE("what could not be installed leaves nothing behind, and need not be downloaded again") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  Backend server(client);
  fs::path obstacle = Folders::Writable + "/Installing";
  SUBCASE("a file where the new ones arrive") { std::ofstream{obstacle}; }
  SUBCASE("a folder in the place of a file") {
    obstacle = Folders::Writable + "/Android/new";
    fs::create_directory(obstacle);
  }
  client.Update(updates);
  CHECK(Client::Loaded() == Client::kOld);
  CHECK(!fs::exists(Folders::Cache + "/Output"));
  CHECK(!fs::is_directory(Folders::Writable + "/Installing"));
  fs::remove(obstacle);
  client.Update(client.Start());
  CHECK(Client::Loaded() == Client::kNew);
  CHECK(std::ranges::count(server.Asked, "/updates/Android/new") == 1);
}

TEST_CASE("the start goes on when the update can't even be asked for") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  updates.SettingsLoader = nullptr;
  bool wentOn = false;
  updates.Run(Start(updates, wentOn));
  CHECK(Becomes([&] { return wentOn; }, kFrame));
}

// ---------------------------------------------------------------- installation

/// Some containers let no process trace another: nothing can be killed at a given call there.
static bool CanTrace() {
  const pid_t child = fork();
  if (child == 0) _exit(ptrace(PTRACE_TRACEME) == 0 ? 0 : 1);
  int status;
  waitpid(child, &status, 0);
  if (status != 0) MESSAGE("left out, since processes can't be traced here");
  return status == 0;
}

/// Runs `work` in a process of its own, which is killed at its n-th call of the system. False when it needed fewer.
template <class F>
static bool DiesAt(int call, F work) {
  const pid_t child = fork();
  if (child == 0) {
    ptrace(PTRACE_TRACEME);
    raise(SIGSTOP);
    work();
    _exit(0);
  }
  int status;
  waitpid(child, &status, 0);
  REQUIRE(WIFSTOPPED(status));
  // Each call stops twice, at its begin and at its end.
  for (int i = 0; i < 2 * call; i++) {
    REQUIRE(ptrace(PTRACE_SYSCALL, child, nullptr, nullptr) == 0);
    waitpid(child, &status, 0);
    if (!WIFSTOPPED(status)) return false;
  }
  kill(child, SIGKILL);
  waitpid(child, &status, 0);
  return true;
}

TEST_CASE("whenever the client is killed, its content is whole after the next start") {
  if (!CanTrace()) return;
  const fs::path root = fs::temp_directory_path() / ("installation" + std::to_string(getpid()));
  Folders::Writable = root / "writable";
  Folders::Cache = root / "cache";
  const std::string staged = Folders::Cache + "/Output";
  const std::vector<std::string> keys = {"Android_Android", "Android_changed", "Android_ui_new"};
  const auto content = [&] {
    std::set<std::string> found;
    for (const std::string& key : keys) {
      const std::string path = Installation::PathOf(key);
      found.insert(fs::exists(path) ? ReadFile(path) : "none");
    }
    return found;
  };
  std::set<std::set<std::string>> seen;
  int call = 1;
  for (bool died = true; died; call++) {
    CAPTURE(call);
    fs::remove_all(root);
    fs::create_directories(staged);
    fs::create_directories(Folders::Writable + "/Android");
    for (const std::string& key : keys) std::ofstream(staged + "/" + key) << "new";
    for (const std::string& key : {keys[0], keys[1]}) std::ofstream(Installation::PathOf(key)) << "old";
    died = DiesAt(call, [&] {
      Installation::Begin(staged);
      Installation::Finish();
    });
    // The manifest is never newer than a bundle.
    if (ReadFile(Installation::PathOf(keys[0])) == "new") CHECK(content() == std::set<std::string>{"new"});
    Installation::Finish();
    seen.insert(content());
  }
  CHECK(call > 20);
  CHECK(seen == std::set<std::set<std::string>>{{"old", "none"}, {"new"}});
  fs::remove_all(root);
}

/// Runs a program that is killed when one of its threads is about to move its n-th file. False when it moved fewer.
static bool DiesAtMove(int move, std::vector<std::string> words) {
  const pid_t program = fork();
  if (program == 0) {
    std::vector<char*> pointers;
    for (std::string& word : words) pointers.push_back(word.data());
    pointers.push_back(nullptr);
    ptrace(PTRACE_TRACEME);
    execv(pointers[0], pointers.data());
    _exit(127);
  }
  int status;
  waitpid(program, &status, 0);
  REQUIRE(WIFSTOPPED(status));
  ptrace(PTRACE_SETOPTIONS, program, nullptr, PTRACE_O_TRACESYSGOOD | PTRACE_O_TRACECLONE | PTRACE_O_EXITKILL);
  constexpr auto next = [](int& status) { return waitpid(-1, &status, __WALL | __WNOTHREAD); };
  const std::set<uint64_t> moves = {
#ifdef SYS_rename
      SYS_rename,
#endif
      SYS_renameat, SYS_renameat2};
  bool killed = false;
  for (pid_t thread = program;; thread = next(status)) {
    if (!WIFSTOPPED(status)) {
      if (thread == program) return killed;
      continue;
    }
    const int stop = WSTOPSIG(status);
    if (stop == (SIGTRAP | 0x80) && !killed) {
      __ptrace_syscall_info call;
      ptrace(PTRACE_GET_SYSCALL_INFO, thread, sizeof call, &call);
      killed = call.op == PTRACE_SYSCALL_INFO_ENTRY && moves.contains(call.entry.nr) && --move == 0;
      if (killed) kill(program, SIGKILL);
    }
    const bool own = stop != (SIGTRAP | 0x80) && stop != SIGTRAP && stop != SIGSTOP;
    ptrace(PTRACE_SYSCALL, thread, nullptr, own ? stop : 0);
  }
}

TEST_CASE("a client that is killed during an update has the old or the new content") {
  if (!CanTrace()) return;
  Client client;
  client.Start();
  client.End();
  const Backend server(client);
  std::ofstream(client.root / "update.lua") << "local address = '" << client.address << "'"
                                            << R"(
    local updates = SceneObject.Create('Level0'):Add(GameFramework.AppUpdateMgr)
    updates.SettingsLoader = function(name)
      local settings = GameFramework.ABManager.LoadAsset('kept', name, GameFramework.AppUpdateSettings)
      settings.BaseUrl = address
      return settings
    end
    updates.OnAssetUpdate:Add(function() updates.DecidToDownloadAssetUpdate = true end)
    wait(updates:SyncAssetManifest())
    wait(updates:CheckVersionAndAssetUpdate())
    Frame.Quit())";
  std::map<std::string, int> seen;
  int move = 1;
  for (bool died = true; died; move++) {
    CAPTURE(move);
    const std::string writable = client.root / ("writable" + std::to_string(move));
    fs::copy(client.root / "writable", writable, fs::copy_options::recursive);
    fs::remove_all(Folders::Cache);
    died = DiesAtMove(move, {fs::read_symlink("/proc/self/exe").parent_path() / "client", "--headless", "--seconds",
                             "60", "--platform", "Android", "--shipped", Folders::Shipped, "--writable", writable,
                             "--cache", Folders::Cache, "--lua", client.root / "update.lua"});
    Folders::Writable = writable;
    client.Start();
    seen[Client::Loaded()]++;
    // No matter which start has installed the new content, it still has to prove itself: see `ContentTrial`.
    if (Client::Loaded() == Client::kNew) CHECK(StoredSettings::Get("ContentUpdated", 0) == 1);
  }
  CHECK(move > 6);
  CHECK(seen.size() == 2);
  CHECK(seen.contains(Client::kOld));
  CHECK(seen.contains(Client::kNew));
}

TEST_CASE("an update is given up after some starts that it alone has ended") {
  const Client client;
  const struct {
    void (*last)();  // what the start has come to
    int starts;
  } cases[] = {
      {[] {}, 3},
      {&ContentTrial::WaitForLogin, 7},
      {&ContentTrial::Wait, 100},
      {&ContentTrial::Pass, 100},
      {&ContentTrial::Fail, 1},
      {[] { ContentTrial::Pass(), ContentTrial::Fail(), ContentTrial::GoOn(), ContentTrial::WaitForLogin(); }, 100}};
  for (const auto& [last, starts] : cases) {
    ContentTrial::Begin();
    int begun = 0;
    for (; begun < 100 && ContentTrial::Start(); begun++) last();
    CHECK(begun == starts);
  }
}

TEST_CASE("only names of files below the content are keys") {
  for (const char* key : {"Android_ui_sprites", "CompressedAssets", "Android_a.b"}) CHECK(Installation::IsKey(key));
  for (const char* key : {"", "_etc_passwd", ".._settings.json", "a_.._.._b", "a/b", "a\\b", "a__b", "a_", ".hidden"}) {
    CAPTURE(key);
    CHECK(!Installation::IsKey(key));
  }
}

TEST_CASE("patches of bsdiff are applied, and damaged ones refused") {
  const fs::path root = fs::temp_directory_path() / ("patch" + std::to_string(getpid()));
  fs::create_directories(root);
  const std::string before = root / "old", after = root / "new", patch = root / "patch", made = root / "made";
  const std::string lines = Lines(3), other = Lines(4);
  const std::pair<std::string, std::string> cases[] = {
      {lines, lines.substr(50'000) + other.substr(0, 30'000) + lines.substr(0, 70'000)},
      {"x", lines},
      {lines, "x"},
      {lines, lines}};
  for (const auto& [oldText, newText] : cases) {
    std::ofstream(before) << oldText;
    std::ofstream(after) << newText;
    REQUIRE(std::system(("bsdiff " + before + " " + after + " " + patch).c_str()) == 0);
    ApplyPatch(before, made, patch);
    CHECK(ReadFile(made) == newText);
  }

  std::ofstream(after) << cases[0].second;
  REQUIRE(std::system(("bsdiff " + before + " " + after + " " + patch).c_str()) == 0);
  const std::string whole = ReadFile(patch);
  for (const size_t size : {size_t{0}, size_t{20}, size_t{32}, size_t{60}, whole.size() / 2}) {
    CAPTURE(size);
    std::ofstream(patch) << whole.substr(0, size);
    CHECK_THROWS_AS(ApplyPatch(before, made, patch), FileError);
  }
  fs::remove_all(root);
}

// ---------------------------------------------------------------- content that came with the program

TEST_CASE("the shipped content is copied when it is due") {
  Client client;
  const std::string mark = Folders::Writable + "/Android/mark", kept = Folders::Writable + "/Android/kept";
  client.Start();
  CHECK(AppUpdateMgr::IsFirstLaunchApp);
  CHECK(AppUpdateMgr::OldVersionCode == -1);
  CHECK(StoredSettings::Get("About", "") == "1.0.0(510)");

  const auto isCopied = [&] {
    std::ofstream{mark};  // a copy of the shipped content would remove this file
    client.Start();
    return !fs::exists(mark);
  };
  CHECK(!isCopied());
  fs::remove(kept);
  CHECK(isCopied());
  CHECK(!isCopied());
  StoredSettings::Set("VersionCode", 503);
  StoredSettings::Set("About", "5.0.3(503)");
  CHECK(isCopied());
  CHECK(AppUpdateMgr::OldVersion == "5.0.3");
  CHECK(AppUpdateMgr::OldVersionCode == 503);
  std::ofstream(client.root / "old/Android/Android", std::ios::app) << "\n";
  CHECK(isCopied());

  // Damaged content is replaced once a start.
  std::ofstream(kept) << "damage";
  client.Start();
  CHECK(Client::Loaded() == Client::kOld);
  CHECK(StoredSettings::Get("StreamingAssetsSynced", 0) == 1);
}

TEST_CASE("whatever bit of the installed content changes, the next start has put it right") {
  Client client;
  client.Start();
  const auto spoil = [](const std::string& file, std::string_view word) {
    const std::string path = Folders::Writable + "/Android/" + file;
    std::string bytes = ReadFile(path);
    REQUIRE(bytes.find(word) != bytes.npos);
    bytes[bytes.find(word)] ^= 1;
    std::ofstream(path, std::ios::binary) << bytes;
  };
  const std::pair<std::string, std::string_view> faults[] = {{"kept", "kept"},       {"kept", "Text.txt"},
                                                             {"Android", "Builds"},  {"Android", "Dependency"},
                                                             {"Android", "Version"}, {"Android", "Sha1"}};
  for (const auto& [file, word] : faults) {
    CAPTURE(word);
    spoil(file, word);
    client.Start();
    CHECK(Client::Loaded() == Client::kOld);
  }

  // Files that came with an update aren't in the shipped content: the server sends them again.
  const Backend server(client);
  client.Update(client.Start());
  CHECK(Client::Loaded() == Client::kNew);
  for (const auto& [file, word] : {faults[0], faults[2], {"new", "2new"}}) {
    CAPTURE(word);
    spoil(file, word);
    client.Update(client.Start());
    CHECK(Client::Loaded() == Client::kNew);
  }
}

TEST_CASE("zip packs are unpacked, and one that is damaged does not stop the start") {
  Client client;
  const std::string textures = Folders::Writable + "/CompressedTextures",
                    assets = Folders::Writable + "/CompressedAssets";
  client.Start();
  const auto unpack = [&](const std::string& bytes, bool listened) {
    std::ofstream(assets, std::ios::binary) << Archive::Make({{"Videos/", ""}, {"Videos/a.txt", "video"}});
    std::ofstream(textures, std::ios::binary) << bytes;
    StoredSettings::Delete("StreamingAssetsUncompressed");
    bool told = false;
    if (listened) AppUpdateMgr::OnSyncAssetFailed += [&] { told = true; };
    auto& updates = *client.object->Get<AppUpdateMgr>();
    const auto task = updates.Run(updates.UncompressAssets());
    REQUIRE(Becomes([&] { return task->Done || told; }, kFrame));
    AppUpdateMgr::OnSyncAssetFailed.Clear();
    return StoredSettings::Get("StreamingAssetsUncompressed", 0) == 1;
  };
  // Its download was cut short, in a cache that lies below the writable folder.
  fs::create_directory(Folders::Writable + "/cache");
  std::ofstream(Folders::Writable + "/cache/CompressedTextures") << "half";
  CHECK(unpack(Archive::Make({{"sky.txt", "blue"}, {"", "no name"}}), true));
  CHECK(ReadFile(Folders::Writable + "/Videos/a.txt") == "video");
  CHECK(ReadFile(Folders::Writable + "/Textures/sky.txt") == "blue");

  // What an update has brought is left out, and gone for the next start.
  for (const std::string& damaged : {Archive::Make({{"../../outside.txt", "x"}}), std::string("no zip")}) {
    CHECK(unpack(damaged, true));
    CHECK(!fs::exists(textures));
  }
  CHECK(!fs::exists(client.root / "outside.txt"));
  CHECK(StoredSettings::Get("StreamingAssetsSynced", 0) == 1);

  // What the program came with is copied again.
  fs::remove(Folders::Writable + "/Android/kept");
  CHECK(!unpack("no zip", true));
  CHECK(StoredSettings::Get("StreamingAssetsSynced", 1) == 0);
  CHECK(!unpack("no zip", false));
}

// ---------------------------------------------------------------- what servers say

TEST_CASE("the server's word is checked before anything follows from it") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  std::optional<std::string> answer;
  Backend server(client, [&](const httplib::Request&, httplib::Response& reply) {
    if (answer) reply.set_content(*answer, "application/json");
    return answer.has_value();
  });
  std::string heard;
  updates.OnAppVersionUpdate += [&](std::string url) { heard = "upgrade " + url; };
  updates.OnAssetUpdate += [&](std::string size) { heard = "update " + size; };
  const std::string list = R"({"totalSize": 1500, "downloadList": {"Android_a": )";
  const std::pair<std::string, std::string> cases[] = {
      {"", ""},
      {"<html>", ""},
      {R"({"Upgrade": false, "totalSize": 0, "downloadList": {}})", ""},
      {R"({"Upgrade": true, "Url": "https://store/game", "totalSize": 9, "downloadList": {"a": 1}})",
       "upgrade https://store/game"},
      {R"({"Upgrade": true, "Url": "file:///etc/passwd"})", "upgrade "},
      {list + R"({"url": "https://a/b", "md5": "00", "size": 1500}}})", "update 1.50KB"},
      {list + R"({"url": "file:///etc/passwd", "md5": "00", "size": 1500}}})", ""},
      {list + R"({"url": "http://a/b", "md5": "00", "size": 1500}}})", "update 1.50KB"},  // its digest came by https
      {list + R"({"url": "https://a/b", "size": 1500}}})", ""},
      {list + R"({"url": "https://a/b", "md5": "00", "size": 1500, "patch": true}}})", ""},
      {R"({"totalSize": 1500, "downloadList": {".._a": {"url": "https://a/b", "md5": "00", "size": 1500}}})", ""},
  };
  for (const auto& [text, expected] : cases) {
    CAPTURE(text);
    answer = text;
    heard.clear();
    const auto task = updates.Run(updates.CheckVersionAndAssetUpdate());
    REQUIRE(Becomes([&] { return task->Done || !heard.empty(); }, kFrame));
    CHECK(heard == expected);
    task->Stop();
  }
  heard.clear();

  answer.reset();
  const auto task = updates.Run(updates.CheckVersionAndAssetUpdate());
  REQUIRE(Becomes([&] { return !heard.empty(); }, kFrame));
  const Value body = Json::Parse(server.LastBody);
  std::string names;
  for (const auto& [name, value] : body.Entries()) names += name.Text + " ";
  CHECK(names == "app channel platform deviceId version versionCode OS fileMaps ");
  CHECK(body["versionCode"].To<int>() == 1);
  CHECK(body["platform"].Text() == "Official");
  CHECK(body["fileMaps"]["Android_kept"].Text() == FileHashUtils::SHA1File(Folders::Writable + "/Android/kept"));
  CHECK(body["fileMaps"].Size() == 4);
}

TEST_CASE("a closed game is told, and a question that was put before is put again") {
  Client client;
  AppUpdateMgr& updates = client.Start();
  const Backend server(client, [](const httplib::Request& request, httplib::Response& reply) {
    const bool closed = request.path == "/state/checkappstate";
    reply.set_content(closed ? R"({"Available": false, "Reason": "at night"})" : "{}", "application/json");
    return closed;
  });
  std::string reason;
  updates.OnAppUnavailable += [&](std::string why) { reason = why; };
  const auto state = updates.Run(updates.CheckAppState());
  REQUIRE(Becomes([&] { return !reason.empty(); }, kFrame));
  CHECK(reason == "at night");
  CHECK(!state->Done);

  const auto ask = [&] {
    bool offered = false;
    updates.OnAssetUpdate.Clear();
    updates.OnAssetUpdate += [&](std::string) { offered = true; };
    const auto task = updates.Run(updates.CheckAssetUpdate());
    REQUIRE(Becomes([&] { return offered; }, kFrame));
    task->Stop();
    return server.LastBody;
  };
  const std::string first = ask();
  std::ofstream(Folders::Writable + "/Android/other") << "a file that no manifest lists";
  CHECK(ask() == first);
  AppUpdateMgr::DeleteAssetsUpdateCheckPostDataKey();
  CHECK(Json::Parse(ask())["fileMaps"]["Android_other"].Text() ==
        FileHashUtils::SHA1File(Folders::Writable + "/Android/other"));
}

TEST_CASE("versions are compared by their letters, sizes shown in decimal units") {
  CHECK(Utils::BeforVersion("5.0.9", "5.1.0"));
  CHECK(!Utils::BeforVersion("5.1.0", "5.1.0"));
  CHECK(Utils::AfterVersion("5.9.0", "5.10.0"));
  CHECK_THROWS_AS(Utils::VersionCompare("5.1", "5.1.0"), ArgumentError);
  const std::pair<float, const char*> sizes[] = {
      {999, "999B"}, {1000, "1,000B"}, {1500, "1.50KB"}, {1'000'000, "1,000.00KB"}, {2'500'000, "2.50MB"}};
  for (const auto& [size, text] : sizes) CHECK(UDownloader::GetShownSize(size) == text);
}
