#include <httplib.h>

#include <cstdio>
#include <mutex>

#include "app/content/ABManager.h"
#include "engine/asset/Folders.h"
#include "engine/object/Frame.h"
#include "local/GameServer.h"
#include "local/Updates.h"
#include "server/KeyConstants.h"

/// All prices stand in the tables that clients ship.
static void LoadTables() {
  using GameFramework::ABManager;
  Folders::Writable = Folders::Shipped;
  ABManager::InitializeEncryption(KeyConstants::AssetBundle());
  ABManager::Initialize();
  const auto load = ABManager::LoadAssetBundle("encrypted/configfile");
  while (!load->Done) Frame::Step();
}

/// The services that the client needs, on this machine and for this machine only.
int main(int count, char** words) {
  const bool newPlayer = count == 4 && words[3] == std::string_view("--new-player");
  if (count != 3 && !newPlayer) {
    std::fprintf(stderr,
                 "Usage: local FOLDER SHIPPED [--new-player]\n"
                 "Serves what lies in FOLDER/updates to clients that ship SHIPPED, and keeps the players in FOLDER.\n"
                 "A new player has everything before him, and is forgotten at the end.\n");
    return 2;
  }
  Log::Terminal = LogType::Error;
  const std::string folder = words[1];
  Folders::Shipped = words[2];  // has the key of the calls

  httplib::Server server;
  Updates updates(folder + "/updates", Folders::Shipped);
  updates.Serve(server);
  World world(newPlayer ? "" : folder + "/players.json");
  world.TutorialsDone = !newPlayer;
  GameServer game(world);
  game.Serve(server);
  // They are packed by the time that a client calls.
  std::once_flag tables;
  server.set_pre_routing_handler([&](const httplib::Request& request, httplib::Response&) {
    if (request.path == "/game/index") std::call_once(tables, LoadTables);
    return httplib::Server::HandlerResponse::Unhandled;
  });

  constexpr int kPort = 8300;
  if (server.listen("127.0.0.1", kPort)) return 0;
  std::fprintf(stderr, "Port %d is taken: are the services running already?\n", kPort);
  return 1;
}
