#pragma once
#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/type/Value.h"

/// A player as the servers know him.
struct Player {
  std::string UserId;  // logs him in, so nobody else may hear it
  int Number = 0;      // 0: a stranger, who has never logged in
  Dictionary Keys;     // what the client hears of him, under the names of replies
};

/// All that the stand-ins for the live services remember. It lasts in a file, to which each call adds only what it has
/// changed, so its cost does not grow with the world.
class World {
 public:
  /// Without a file it ends with the program.
  explicit World(std::string file = "");

  /// By the text that logs him in.
  Player& Find(const std::string& userId);
  /// By the number that others know; none when there is no such player.
  Player* FindNumber(int number);
  /// Everybody, to look at.
  const std::map<std::string, Player>& Players() const { return _players; }
  /// Makes a stranger a player.
  void Begin(Player& player);

  /// A call of a player: it happens wholly, or not at all when it throws. That goes for all players that it finds.
  void Run(Player& caller, const std::function<void()>& call);
  /// For calls: what others hear of it. It runs once the call has succeeded.
  void Afterwards(std::function<void()> notice);

  /// Writes the whole file anew.
  void Save();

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

  bool Read(const std::string& file);
  void ReadChanges(const std::string& file);
  void Touch(Player& player);
  void KeepChanges();

  const std::string _file, _changes;
  std::map<std::string, Player> _players;
  std::vector<Player*> _numbered;  // from the first number on

  bool _running = false;
  std::vector<std::pair<Player*, Player>> _touched;  // with what they were before the call
  std::vector<std::function<void()>> _notices;
};
