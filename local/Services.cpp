#include "local/Services.h"

#include <fcntl.h>
#include <sys/file.h>

#include <csignal>
#include <fstream>
#include <future>

#include "core/content/ABManager.h"
#include "engine/asset/Folders.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/net/Pace.h"
#include "engine/object/Frame.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "local/Accounts.h"
#include "local/GameServer.h"
#include "local/MessageService.h"
#include "local/Till.h"
#include "local/Updates.h"
#include "local/WebServer.h"
#include "local/rooms/RoomService.h"
#include "server/calls/KeyConstants.h"

namespace fs = std::filesystem;

/// All prices stand in the tables that clients ship.
static void LoadTables() {
  using GameFramework::ABManager;
  Folders::Writable = Folders::Shipped;
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  ABManager::Initialize();
  // Besides the tables: the names that stores have for the packs they sell, and the script that says how medals change.
  for (const char* bundle : {"encrypted/configfile", "encrypted/scriptableconfig", "encrypted/script"}) {
    const auto load = ABManager::LoadAssetBundle(bundle);
    while (!load->Done) Frame::Step();
  }
}

// ---------------------------------------------------------------- who is there

int Lock(const std::string& file, int how, bool inherited) {
  const int opened = open(file.c_str(), O_RDWR | O_CREAT | (inherited ? 0 : O_CLOEXEC), 0600);
  if (opened < 0) throw FileError("The file \"" + file + "\" can't be written: " + std::strerror(errno));
  while (flock(opened, how) != 0) {
    if (errno == EINTR) continue;
    close(opened);
    return -1;
  }
  return opened;
}

/// Takes the lock that every client shares. Services whose last client has gone hold it alone until they have ended. If
/// they never do, they are killed, so as not to keep everybody out.
static int LockForClient(const std::string& folder) {
  constexpr std::chrono::milliseconds kPatience(30'000), kPause(10);
  const std::string file = folder + "/clients.lock", services = folder + "/services.lock";
  for (auto waited = kPause; waited < kPatience; waited += kPause) {
    const int client = Lock(file, LOCK_SH | LOCK_NB, true);
    if (client >= 0) return client;
    std::this_thread::sleep_for(kPause);
  }
  int running = Lock(services, LOCK_EX | LOCK_NB);
  if (running < 0) {
    const int process = std::atoi(ReadFile(services).c_str());
    if (process > 0) kill(process, SIGKILL);
    running = Lock(services, LOCK_EX);
  }
  close(running);
  return Lock(file, LOCK_SH, true);
}

void Services::Join() const {
  fs::create_directories(Folder);
  for (const auto& file : fs::directory_iterator(Folder)) {
    const std::string name = file.path().filename();
    if (name.starts_with("players") || name.starts_with("services")) CloseToOthers(file);
  }
  // Until the services answer, other clients wait here for this lock, and this one where it reads the addresses. The
  // services hold it, too, in case that this program is killed before.
  const int entrance = Lock(Settings(), LOCK_EX);
  const int client = LockForClient(Folder);
  const int running = Lock(Folder + "/services.lock", LOCK_EX | LOCK_NB);
  if (running >= 0) {
    fs::resize_file(Settings(), 0);  // a client that finds it empty knows that they have failed
    if (fork() == 0) {
      close(client);
      Run(entrance, running);
    }
    close(running);
  }
  close(entrance);
}

void Services::TellAddresses(int port, const MessageService& messages, int rooms) const {
  const std::string base = "http://127.0.0.1:" + std::to_string(port);
  Dictionary legal;
  for (const auto& [page, name] :
       {std::pair("Permission", "permissions"), {"Agreement", "agreement"}, {"Policy", "privacy"}}) {
    for (const char* language : {"CH", "EN"})
      legal.Add(std::string(page) + "Info_" + language, base + "/legal/" + name);
  }
  const std::string calls = base + "/game/index";
  const Dictionary groups{{"AvailableAddress", List{"127.0.0.1"}}, {"Port", rooms}, {"CrcCheckEnabled", true}};
  std::ofstream file(Settings());
  file << Json::Write(
              Dictionary{{"ServerConfig", Dictionary{{"Urls", Dictionary{{"Global", calls}, {"China", calls}}}}},
                         {"AppUpdateSettings", Dictionary{{"BaseUrl", base}}},
                         {"RealtimeParams_Global", groups},
                         {"RealtimeParams_China", groups},
                         {"AVParams", Dictionary{{"RealtimeServer", "127.0.0.1:" + std::to_string(messages.Port())},
                                                 {"Certificate", messages.Certificate()}}},
                         {"UserAccountSettings", Dictionary{{"_baseUrl", base}}},
                         {"CompanyInfos", legal}},
              true)
       << std::flush;
  if (!file) throw FileError("The file \"" + Settings() + "\" can't be written.");
}

/// Runs until the last client has gone, and no battle waits for his return.
void Services::Serve(int terminal, int starter, int entrance) const {
  // The player has to hear why the services can't start, or that his world is damaged.
  const int listener = Log::Listen([starter](const Log::Entry& entry) {
    const bool isFault = entry.Type == LogType::Error || entry.Type == LogType::Exception;
    if (isFault) dprintf(starter, "%s\n", entry.Text.c_str());
  });
  WebServer server;
  fs::remove(PaceFile());  // a killed service may have left it far ahead
  Updates updates(Folder + "/updates", Folders::Shipped);
  updates.Serve(server);
  World world(Folder + "/players.json");
  world.TutorialsDone = world.Experienced = !Newcomers;
  world.Quiet = Quiet;
  world.IsWalk = Walk;
  const Pace pace(PaceFile());
  for (auto* const clock : {&world.Now, &world.Steady}) {
    *clock = [&pace, device = *clock] { return device() + std::llround(pace.Lead() * 1000); };
  }
  GameServer game(world);
  game.Serve(server);
  const MessageService messages(world);
  const RoomService rooms(world, PaceFile());
  Till till(world);
  till.Serve(server);
  Accounts accounts(world);
  accounts.SendSms = [terminal](const std::string& number, const std::string& code) {
    if (terminal >= 0) dprintf(terminal, "SMS to %s: your code is %s\n", number.c_str(), code.c_str());
  };
  accounts.Serve(server);
  // The tables are loaded at the first request: a client asks for updates then, and they are ready when he logs in.
  server.set_pre_routing_handler([&](const httplib::Request& request, httplib::Response& response) {
    if (!WebServer::IsMeasured(request)) {
      response.status = 411;  // length required
      return httplib::Server::HandlerResponse::Handled;
    }
    static const auto tables = std::async(std::launch::async, LoadTables).share();
    if (request.path == "/game/index" || request.path == "/pay/notify") tables.get();
    return httplib::Server::HandlerResponse::Unhandled;
  });

  TellAddresses(server.bind_to_any_port("127.0.0.1"), messages, rooms.Port());
  Log::Unlisten(listener);  // before threads that answer calls run frames, which look for listeners
  std::thread serving([&] { server.listen_after_bind(); });
  while (!server.is_running()) std::this_thread::yield();  // until then it can't be stopped
  close(starter);
  close(entrance);

  // In a world that is about to be deleted no seat is kept.
  int last = Lock(Folder + "/clients.lock", LOCK_EX);
  while (!Forgotten && rooms.KeepsSeats()) {
    close(last);
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    last = Lock(Folder + "/clients.lock", LOCK_EX);
  }
  // A client that comes from now on waits until these services have ended, and starts others.
  server.stop();
  serving.join();
  const std::lock_guard guard(world.Lock);  // messages and rooms end below, and until then go on by themselves
  world.Save();
}

/// Runs the services in a process of their own, which ends with the last client.
void Services::Run(int entrance, int running) const {
  if (dprintf(running, "%-10d", getpid()) < 0) Log::Warning("The lock can't be written.");
  setsid();  // closing a terminal ends clients, one after the other
  // SMS to any phone show on the terminal of the player who has started the services.
  const int terminal = isatty(STDOUT_FILENO) ? fcntl(STDOUT_FILENO, F_DUPFD_CLOEXEC, 0) : -1;
  const int starter = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
  const std::string log = Folder + "/services.txt";
  if (std::freopen("/dev/null", "r", stdin) && std::freopen(log.c_str(), "w", stdout)) dup2(1, 2);
  int code = 1;
  try {
    Serve(terminal, starter, entrance);
    if (Forgotten) fs::remove_all(Folder);
    code = 0;
  } catch (const std::exception& error) {
    Log::Exception(error);
  }
  close(running);
  std::fflush(nullptr);
  _exit(code);
}
