#pragma once
#include "local/GameServer.h"
#include "local/Talk.h"
#include "tests/config/GameTables.h"

/// Two experienced players in a world with others.
struct Company : GameTables {
  Company() : Eve(Enter("Eve")), Bob(Enter("Bob")) {}

  Player& Enter(const char* name) {
    world.Steady = world.Now = [this] { return Now; };
    world.Experienced = true;
    Player& player = world.Find(name);
    Answer(world, player, "Login", {});
    return player;
  }
  Value Ask(Player& player, const char* method, List arguments = {}) {
    return Answer(world, player, method, arguments);
  }
  /// The commands that a player has been sent: "UpdateFriendSys".
  std::vector<std::string> Commands(const Player& player) const {
    std::vector<std::string> names;
    for (const Dictionary& line : world.Talks.Find(SystemTalk(player.Number))->Lines) {
      if (line.GetInt("_sequence") == 0) names.push_back(line["_cmd"].Text());
    }
    return names;
  }

  int64_t Now = 1'700'000'000'000;
  World world;
  Player &Eve, &Bob;
};
