#pragma once
#include <memory>
#include <vector>

#include "local/World.h"
#include "local/rooms/ServedRoom.h"

/// Who meets whom, and in what: a room is about to begin with it.
struct Match {
  struct Member {
    int Player;             // who of the world's players it is, also of those whom the services play
    uint8_t Camp;           // 0 none, 1 red, 2 blue
    Dictionary Record;      // what he has told of himself in the group, checked against what he owns
    bool HasMates = false;  // he comes with others
  };

  std::string Room;
  /// 47 mode, 147 terrain, 151 and 152 seconds.
  Dictionary Settings;
  std::vector<Member> Members;  // AI pilots take the seats that are left
};

/// Who a player is, as all in a group or a battle see it: his name, portrait, level, medals and team. The world knows
/// that better than his client.
Dictionary NameCard(World& world, const Player& player);

/// The room in which it is played. Only the members may come in.
std::unique_ptr<ServedRoom> BeginBattle(RoomServer& server, Match match);
