#include <httplib.h>
#include <sys/prctl.h>
#include <sys/wait.h>

#include <csignal>
#include <cstdio>
#include <mutex>

#include "app/content/ABManager.h"
#include "engine/asset/Folders.h"
#include "engine/net/Network.h"
#include "engine/object/Frame.h"
#include "local/GameServer.h"
#include "local/Updates.h"
#include "server/calls/KeyConstants.h"

/// All prices stand in the tables that clients ship.
static void LoadTables() {
  using GameFramework::ABManager;
  Folders::Writable = Folders::Shipped;
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  ABManager::Initialize();
  const auto load = ABManager::LoadAssetBundle("encrypted/configfile");
  while (!load->Done) Frame::Step();
}

/// Another checkout on this machine may have the usual port: then any free one will do.
static int Bind(httplib::Server& server) {
  // By itself the library shares a port with others, and calls would reach either.
  server.set_socket_options([](int socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  const bool usual = server.bind_to_port("127.0.0.1", kUsualServicesPort);
  return usual ? kUsualServicesPort : server.bind_to_any_port("127.0.0.1");
}

/// Gives the program's exit code. It ends with this one, whatever happens.
static int Run(std::vector<char*> words) {
  const pid_t program = fork();
  if (program == 0) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    words.push_back(nullptr);
    execvp(words[0], words.data());
    std::perror(words[0]);
    _exit(127);
  }
  int status = 0;
  waitpid(program, &status, 0);
  return WIFEXITED(status) ? WEXITSTATUS(status) : 128 + WTERMSIG(status);
}

/// The services that the client needs, on this machine and for this machine only.
int main(int count, char** words) {
  std::vector<char*> client(words + std::min(count, 3), words + count);
  const bool newPlayer = !client.empty() && client[0] == std::string_view("--new-player");
  if (newPlayer) client.erase(client.begin());
  if (count < 3) {
    std::fprintf(stderr,
                 "Usage: local FOLDER SHIPPED [--new-player] [CLIENT OPTION...]\n"
                 "Serves what lies in FOLDER/updates to clients that ship SHIPPED, and keeps the players in FOLDER.\n"
                 "A new player has everything before him, and is forgotten at the end.\n"
                 "Given a client it starts that one, tells it where to call, and ends with it.\n");
    return 2;
  }
  Log::Terminal = LogType::Error;
  const std::string folder = words[1];
  Folders::Shipped = words[2];  // has the key of the calls

  httplib::Server server;
  Updates updates(folder + "/updates", Folders::Shipped);
  updates.Serve(server);
  World world(newPlayer ? "" : folder + "/players.json");
  world.TutorialsDone = world.Experienced = !newPlayer;
  GameServer game(world);
  game.Serve(server);
  // They are packed by the time that a client calls.
  std::once_flag tables;
  server.set_pre_routing_handler([&](const httplib::Request& request, httplib::Response&) {
    if (request.path == "/game/index") std::call_once(tables, LoadTables);
    return httplib::Server::HandlerResponse::Unhandled;
  });

  const std::string port = std::to_string(Bind(server));
  std::thread serving([&] { server.listen_after_bind(); });
  if (client.empty()) {
    std::fprintf(stderr, "The services answer at port %s.\n", port.c_str());
    serving.join();
    return 0;
  }
  while (!server.is_running()) std::this_thread::yield();
  std::string option = "--services", value = port;
  client.insert(client.begin() + 1, {option.data(), value.data()});
  const int code = Run(client);
  server.stop();
  serving.join();
  return code;
}
