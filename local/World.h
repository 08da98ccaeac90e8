#pragma once
#include <condition_variable>
#include <cstdint>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/type/Value.h"
#include "local/Conversations.h"
#include "local/Tickets.h"

/// In seconds. The game's calendar, as of its seasons, is that of the servers.
constexpr int kHour = 3600, kDay = 24 * kHour, kServersZone = 8 * kHour;

/// What a player has done: see Deeds.h.
struct Deed {
  int Type;
  std::vector<int> Qualifiers;
  double Amount;
};

/// Reads a key that is a number: records keep the numbers of players, teams and weapons as texts.
int NumberOf(const Dictionary::Key& key);

/// A player as the servers know him.
struct Player {
  std::string UserId;  // logs him in, so nobody else may hear it
  int Number = 0;      // 0: a stranger, who has never logged in
  /// What his client may know, by the keys that replies have. A key that begins with "." is the services' own.
  Dictionary Keys;
  std::vector<Deed> Deeds = {};  // in the present call
  int ForSurplus = 0;            // gold that he got for what his depot had no room for; his next reply tells him
  // As the client has told them in its last call.
  std::string Device = {};  // its id, which nobody else knows
  std::optional<int> Zone = {};
};

/// The name of a player until he chooses one: this with his number behind it.
constexpr std::string_view kFirstName = "Pilot";

/// A player who begins on a device whose id starts with this is an experienced pilot, also in a world of newcomers.
/// Between it and the 32 digits that nobody else has may stand his name.
constexpr std::string_view kExperienced = "experienced";

/// The keys of a player that have his account with a store. The stand-in does not know which store a client is from.
constexpr const char* kStoreAccounts[] = {"GameCenterId", "GooglePlayId", "AmazonId"};

/// All that the stand-ins for the live services remember. It is kept in a file, to which each call adds only what it
/// has changed, so its cost does not grow with the world.
class World {
 public:
  /// The version that the world's file tells. Raise it when versions before yours would misread or drop what players
  /// have from now on: they refuse the world then.
  static constexpr int kVersion = 1;

  /// Without a file the world ends with the program. A clock that shows a time before `earliest`, in seconds since
  /// 1970, has never been set: the game is from 2026.
  explicit World(std::string file = "", double earliest = 1'767'225'600);

  /// Finds a player by the text that logs him in. A new one is a stranger until he begins.
  Player& Find(const std::string& userId);
  /// Finds a player by the number that others know; none when there is no such player.
  Player* FindNumber(int number);
  /// Finds a player by his account with a store, to look at; none when nobody has it.
  const Player* FindStoreAccount(const std::string& storeId) const;
  /// Keeps what belongs to nobody alone: teams, counters.
  Player& Common() { return Find(kCommon); }
  /// Everybody, to look at.
  const std::map<std::string, Player>& Players() const { return _players; }
  /// Makes a stranger a player.
  void Begin(Player& player);
  /// Makes a player of the services, whose number is below all others.
  void Begin(Player& player, int number, Dictionary keys);

  /// Runs a call of a player: it happens wholly, or not at all when it throws. That goes for all players that it finds.
  void Run(Player& caller, const std::function<void()>& call);
  /// For calls: runs `notice`, which tells other players, once the call has succeeded.
  void Afterwards(std::function<void()> notice);
  /// Runs something after so many seconds of the world's time, like a call that no player has made. It is forgotten
  /// when the program ends.
  void Later(double seconds, std::function<void()> happening);
  /// Runs what is due.
  void GoOn();
  /// Waits until something may be due. Gives the lock away meanwhile.
  void Rest(std::unique_lock<std::mutex>& lock, const std::stop_token& stop);

  /// For the service of groups and rooms, and for that of messages.
  Tickets RoomTickets, MessageTickets;
  /// All that is written in this world.
  Conversations Talks;
  /// Called when a player of the services is invited into a group and, if it isn't -1, to a certain seat. None without
  /// battles.
  std::function<void(int player, const std::string& group, int seat)> Invited;
  /// Called when a friend whom the services play may ask the player into his group. None without battles, too.
  std::function<void(int player)> MayBeInvited;
  /// Called when a player has logged in, so what he had open before has ended. None without battles, too.
  std::function<void(int player)> LoggedIn;
  /// Code that uses the world has to hold this lock.
  std::mutex Lock;

  /// Writes the whole file anew.
  void Save();

  /// Milliseconds since 1970. While the device's clock has not been set, as on a machine without a battery, the world
  /// goes on from its last login: else seasons and first days would end.
  std::function<int64_t()> Now;
  /// Milliseconds of a clock that nobody can put right, to measure how long something takes.
  std::function<int64_t()> Steady;
  double Seconds() const { return static_cast<double>(Now() / 1000); }
  /// What new players have behind them: the tutorials, and a few weeks of flying.
  bool TutorialsDone = true, Experienced = false;
  /// For tests: players of the services say nothing that they weren't asked for.
  bool Quiet = false;
  /// Walks may give players what they like, set the clock and read SMS: see `InWalk`.
  bool IsWalk = false;

 private:
  static void FinishTutorials(Player& player);
  static void MakePilot(Player& player);

  bool Read(const std::string& file);
  void ReadChanges(const std::string& file);
  void Touch(Player& player);
  void KeepChanges();
  void KnowStoreAccounts(const Player& player);

  static constexpr const char* kCommon = ".";

  const std::string _file, _changes;
  std::map<std::string, Player> _players;
  std::map<int, Player*> _numbered;
  std::unordered_map<std::string, const Player*> _storeAccounts;  // the player may have another one by now
  std::multimap<int64_t, std::function<void()>> _later;           // by the steady clock
  std::condition_variable_any _news;                              // there is more in `_later`
  bool _hasNews = false;

  bool _running = false;
  std::vector<std::pair<Player*, Player>> _touched;  // the players that the call has found, as they were before
  std::vector<std::function<void()>> _notices;
};
