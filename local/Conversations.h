#pragma once
#include <cstdint>
#include <deque>
#include <fstream>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/type/Value.h"

/// What players write each other, and how far each has read. It is kept in a file, to which each change adds a line.
class Conversations {
 public:
  /// A message has these keys besides those of its kind: "id" (a number that never comes again), "conversation", "from"
  /// (a player's number; 0: the game server) and "time" (milliseconds since 1970).
  struct Conversation {
    std::map<int, int64_t> Members;  // by player: the last line that he has read
    std::deque<Dictionary> Lines;    // the newest ones
  };
  static constexpr size_t MostLines = 200;

  /// Without a file the conversations end with the program.
  explicit Conversations(std::string file = "");

  /// None when nobody has written or joined there.
  const Conversation* Find(const std::string& id) const;
  std::vector<std::string> Of(int player) const;
  /// How many lines of others the player hasn't read.
  int Unread(const std::string& id, int player) const;

  void Join(const std::string& id, int player);
  void Leave(const std::string& id, int player);
  /// Notes that the player has read up to the line with this id, or all of them when none is given.
  void MarkRead(const std::string& id, int player, std::optional<int64_t> line = {});
  /// Adds a message. Of `message` only the fields of its kind are kept; its id, sender and time are added. Throws when
  /// it is too long.
  void Post(const std::string& id, int from, int64_t time, const Dictionary& message);

  /// Called with each new message, to pass it on to the players that are connected.
  std::function<void(const Dictionary& message)> Posted;

 private:
  void Read(const Value& change);
  void Keep(Dictionary change);
  void Save();

  const std::string _file;
  std::ofstream _changes;
  std::map<std::string, Conversation> _all;
  int64_t _lastId = 0;
};
