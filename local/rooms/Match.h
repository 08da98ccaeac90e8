#pragma once
#include <memory>
#include <vector>

#include "local/World.h"
#include "local/rooms/ServedRoom.h"

/// A battle that is about to begin in a room of its own: who meets whom, and in which mode.
struct Match {
  struct Member {
    int Player;             // his number in the world; players of the services have one, too
    uint8_t Camp;           // 0 none, 1 red, 2 blue
    Dictionary Record;      // what he has told of himself in the group, checked against what he owns
    bool HasMates = false;  // he comes with others
  };

  std::string Room;
  /// By `CloudMsgKey`: the mode, the terrain, and the seconds of the game's time and of overtime.
  Dictionary Settings;
  std::vector<Member> Members;  // AI pilots take the seats that are left
};

/// What all in a group or a battle see of a player: his name, portrait, level, medals and team. All of it comes from
/// the world, not from his client.
Dictionary NameCard(World& world, const Player& player);

/// The room in which it is played. Only the members may come in.
std::unique_ptr<ServedRoom> BeginBattle(RoomServer& server, Match match);
