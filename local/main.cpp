#include <fcntl.h>
#include <httplib.h>
#include <sys/file.h>

#include <cstdio>
#include <future>

#include "app/content/ABManager.h"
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
#include "local/rooms/RoomService.h"
#include "server/calls/KeyConstants.h"

namespace fs = std::filesystem;

/// All prices stand in the tables that clients ship.
static void LoadTables() {
  using GameFramework::ABManager;
  Folders::Writable = Folders::Shipped;
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  ABManager::Initialize();
  // The others tell what stores call the packs that they sell, and how medals change.
  for (const char* bundle : {"encrypted/configfile", "encrypted/scriptableconfig", "encrypted/script"}) {
    const auto load = ABManager::LoadAssetBundle(bundle);
    while (!load->Done) Frame::Step();
  }
}

// ---------------------------------------------------------------- who is there

/// Opens a file and locks it, until it is closed or the program ends, however that happens. -1 when it must not wait
/// and another one has the lock. Programs that this one starts have it, too, if it is `inherited`.
static int Lock(const std::string& file, int how, bool inherited = false) {
  const int opened = open(file.c_str(), O_RDWR | O_CREAT | (inherited ? 0 : O_CLOEXEC), 0600);
  if (opened < 0) throw FileError("The file \"" + file + "\" can't be written: " + std::strerror(errno));
  while (flock(opened, how) != 0) {
    if (errno == EINTR) continue;
    close(opened);
    return -1;
  }
  return opened;
}

/// The services of one world, in a folder of its own. All clients that play there share them.
struct Services {
  const std::string Folder;
  const bool Newcomers, Quiet;

  std::string Settings() const { return Folder + "/addresses.json"; }
  std::string PaceFile() const { return Folder + "/pace"; }
  /// Starts them unless they run. From then on they last as long as this program, or the one that it becomes.
  void Join() const;

 private:
  void Run(int running, int ready) const;
  /// Where clients find them today, as fields of the content's settings.
  void TellAddresses(int port, int messages, int rooms) const;
};

void Services::Join() const {
  fs::create_directories(Folder);
  const int entrance = Lock(Folder + "/entrance.lock", LOCK_EX);  // the next one comes when they answer
  const int client = Lock(Folder + "/clients.lock", LOCK_SH, true);
  const int running = Lock(Folder + "/services.lock", LOCK_EX | LOCK_NB);
  if (running >= 0) {
    int ready[2];
    if (pipe2(ready, O_CLOEXEC) != 0) throw Error("The system gives no pipe.");
    if (fork() == 0) {
      close(entrance);
      close(client);
      close(ready[0]);
      Run(running, ready[1]);
    }
    close(running);
    close(ready[1]);
    char answer;
    if (read(ready[0], &answer, 1) != 1) {
      throw Error("The services can't start. Their log: " + Folder + "/services.txt");
    }
    close(ready[0]);
  }
  close(entrance);
}

void Services::TellAddresses(int port, int messages, int rooms) const {
  const std::string base = "http://127.0.0.1:" + std::to_string(port);
  Dictionary legal;
  for (const auto& [page, name] :
       {std::pair("Permission", "permissions"), {"Agreement", "agreement"}, {"Policy", "privacy"}}) {
    for (const char* language : {"CH", "EN"})
      legal.Add(std::string(page) + "Info_" + language, base + "/legal/" + name);
  }
  const std::string calls = base + "/game/index";
  ReplaceFile(
      Settings(),
      Json::Write(Dictionary{{"ServerConfig", Dictionary{{"Urls", Dictionary{{"Global", calls}, {"China", calls}}}}},
                             {"AppUpdateSettings", Dictionary{{"BaseUrl", base}}},
                             {"RealtimeParams_Global", Dictionary{{"Port", rooms}}},
                             {"RealtimeParams_China", Dictionary{{"Port", rooms}}},
                             {"AVParams", Dictionary{{"RealtimeServer", "127.0.0.1:" + std::to_string(messages)}}},
                             {"UserAccountSettings", Dictionary{{"_baseUrl", base}}},
                             {"CompanyInfos", legal}},
                  true));
}

/// In a process of its own, which ends with the last client.
void Services::Run(int running, int ready) const {
  if (dprintf(running, "%-10d", getpid()) < 0) Log::Warning("The lock can't be written.");
  setsid();  // closing a terminal ends clients, one after the other
  // Whoever plays there is the owner of all phones.
  const int terminal = isatty(STDOUT_FILENO) ? fcntl(STDOUT_FILENO, F_DUPFD_CLOEXEC, 0) : -1;
  const int starter = fcntl(STDERR_FILENO, F_DUPFD_CLOEXEC, 0);
  const std::string log = Folder + "/services.txt";
  if (std::freopen("/dev/null", "r", stdin) && std::freopen(log.c_str(), "w", stdout)) dup2(1, 2);
  int code = 1;
  try {
    httplib::Server server;
    // By itself the library shares a port with others, and calls would reach either.
    server.set_socket_options([](int socket) { fcntl(socket, F_SETFD, FD_CLOEXEC); });
    fs::remove(PaceFile());  // a killed one may have left it far ahead
    Updates updates(Folder + "/updates", Folders::Shipped);
    updates.Serve(server);
    // Who plays there has to hear when his world is damaged.
    const int listener = Log::Listen([starter](const Log::Entry& entry) {
      if (entry.Type == LogType::Error) dprintf(starter, "%s\n", entry.Text.c_str());
    });
    World world(Folder + "/players.json");
    Log::Unlisten(listener);
    close(starter);
    world.TutorialsDone = world.Experienced = !Newcomers;
    world.Quiet = Quiet;
    const Pace pace(PaceFile());
    world.Now = [&pace, device = world.Now] { return device() + std::llround(pace.Lead() * 1000); };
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
    // They are packed by the time that a client asks for updates, and ready when he logs in.
    server.set_pre_routing_handler([&](const httplib::Request& request, httplib::Response&) {
      static const auto tables = std::async(std::launch::async, LoadTables).share();
      if (request.path == "/game/index" || request.path == "/pay/notify") tables.get();
      return httplib::Server::HandlerResponse::Unhandled;
    });

    TellAddresses(server.bind_to_any_port("127.0.0.1"), messages.Port(), rooms.Port());
    std::thread serving([&] { server.listen_after_bind(); });
    if (write(ready, "!", 1) != 1) Log::Warning("Nobody waits for the services.");
    close(ready);

    // Whoever comes from now on waits until they have ended, and starts others.
    Lock(Folder + "/clients.lock", LOCK_EX);
    server.stop();
    serving.join();
    world.Save();
    code = 0;
  } catch (const std::exception& error) {
    Log::Exception(error);
  }
  if (Newcomers) fs::remove_all(Folder);
  close(running);
  std::fflush(nullptr);
  _exit(code);
}

// ---------------------------------------------------------------- the client

/// Takes an option out of a command line. Gives the words that it had, itself first.
static std::vector<std::string> Take(std::vector<std::string>& words, std::string_view option, size_t count) {
  const auto at = std::ranges::find(words, option);
  if (at == words.end()) return {};
  if (words.end() - at < static_cast<ptrdiff_t>(count)) throw ArgumentError(std::string(option) + " needs a name.");
  const std::vector<std::string> taken(at, at + count);
  words.erase(at, at + count);
  return taken;
}

static void Play(std::string folder, std::vector<std::string> client) {
  const bool isNew = !Take(client, "--new-player", 1).empty(), isQuiet = !Take(client, "--quiet", 1).empty();
  const auto player = Take(client, "--player", 2);
  const std::string name = player.empty() ? "me" : player[1];
  if (name.empty() || name.find_first_of("/.") != name.npos)
    throw ArgumentError("No player can be called \"" + name + "\".");
  if (isNew) {
    fs::create_directories(folder);
    folder += "/new-player.XXXXXX";
    if (!mkdtemp(folder.data())) throw FileError("The folder \"" + folder + "\" can't be made.");
  }

  const Services services{folder, isNew, isQuiet};
  services.Join();
  const std::string files = folder + "/players/" + name;
  const std::vector<std::string> options{
      "--settings", services.Settings(), "--pace", services.PaceFile(), "--device",
      name,         "--writable",        files,    "--cache",           files + "/cache"};
  client.insert(client.begin() + 1, options.begin(), options.end());

  std::vector<char*> words;
  for (std::string& word : client) words.push_back(word.data());
  words.push_back(nullptr);
  // Memory in large pages: the client is at its main page in two thirds of the time, and shows new planes sooner.
  setenv("GLIBC_TUNABLES", "glibc.malloc.hugetlb=1", false);
  execvp(words[0], words.data());
  throw Error(client[0] + " can't be started: " + std::strerror(errno));
}

int main(int count, char** words) {
  if (count < 4) {
    std::fprintf(stderr,
                 "Usage: local FOLDER SHIPPED CLIENT [OPTION...]\n"
                 "Becomes the client, beside the services that it needs, on this machine and for this machine only. "
                 "Clients with\n"
                 "the same FOLDER play in one world, which lies there. Besides the client's own options:\n"
                 "  --player NAME   another player of this world\n"
                 "  --new-player    has everything before him, in a world that is forgotten at the end\n"
                 "  --quiet         nobody else begins to talk in this world\n");
    return 2;
  }
  try {
    Folders::Shipped = words[2];  // has the key of the calls
    Play(words[1], {words + 3, words + count});
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
  }
  return 1;
}
