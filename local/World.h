#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>

#include "engine/type/Value.h"

/// A player as the servers know him.
struct Player {
  int Number = 0;   // 0: a stranger, who has never logged in
  Dictionary Keys;  // what the client hears of him, under the names of replies
};

/// All that the stand-ins for the live services remember.
class World {
 public:
  /// It lasts in this file, or ends with the program when there is none.
  explicit World(std::string file = "");

  /// By the text that logs him in.
  Player& Find(const std::string& userId) { return Players[userId]; }
  /// Makes a stranger a player.
  void Begin(Player& player);
  std::map<std::string, Player> Players;

  void Save() const;

  /// Milliseconds since 1970.
  std::function<int64_t()> Now;
  double Seconds() const { return static_cast<double>(Now() / 1000); }
  /// Monday of this week: "2019-05-06".
  std::string Monday() const;
  /// What new players have behind them: the tutorials, and a few weeks of flying.
  bool TutorialsDone = true, Experienced = false;

 private:
  static void FinishTutorials(Player& player);
  static void MakePilot(Player& player);

  const std::string _file;
};
