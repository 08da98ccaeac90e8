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

/// What is kept by the numbers of players, teams or weapons has them as texts.
int NumberOf(const Dictionary::Key& key);

/// A player as the servers know him.
struct Player {
  std::string UserId;  // logs him in, so nobody else may hear it
  int Number = 0;      // 0: a stranger, who has never logged in
  /// What the client hears of him, under the names of replies. A key that begins with "." is the services' own.
  Dictionary Keys;
  std::vector<Deed> Deeds = {};  // in the present call
  int ForSurplus = 0;            // gold that he got for what his depot had no room for; his next reply tells him
  // As his last call has told it.
  std::string Device = {};  // its id, which nobody else knows
  std::optional<int> Zone = {};
};

/// With his number behind it, how a player is called until he chooses a name.
constexpr std::string_view kFirstName = "Pilot";

/// Who begins on a device whose id starts with it is an experienced pilot, also in a world of newcomers. Between it and
/// the 32 digits that nobody else has may stand how he is called.
constexpr std::string_view kExperienced = "experienced";

/// The keys of a player that have his account with a store. The stand-in does not know which store a client is from.
constexpr const char* kStoreAccounts[] = {"GameCenterId", "GooglePlayId", "AmazonId"};

/// All that the stand-ins for the live services remember. It lasts in a file, to which each call adds only what it has
/// changed, so its cost does not grow with the world.
class World {
 public:
  /// Stands in its file. Raise it when versions before yours would misread or drop what players have from now on: they
  /// refuse the world then.
  static constexpr int kVersion = 1;

  /// Without a file it ends with the program. No clock that has been set shows a time before `earliest`, in seconds
  /// since 1970: the game is from 2026.
  explicit World(std::string file = "", double earliest = 1'767'225'600);

  /// By the text that logs him in.
  Player& Find(const std::string& userId);
  /// By the number that others know; none when there is no such player.
  Player* FindNumber(int number);
  /// By his account with a store, to look at; none when nobody has it.
  const Player* FindStoreAccount(const std::string& storeId) const;
  /// Keeps what belongs to nobody alone: teams, counters.
  Player& Common() { return Find(kCommon); }
  /// Everybody, to look at.
  const std::map<std::string, Player>& Players() const { return _players; }
  /// Makes a stranger a player.
  void Begin(Player& player);
  /// Whom the services play has a number below all others.
  void Begin(Player& player, int number, Dictionary keys);

  /// A call of a player: it happens wholly, or not at all when it throws. That goes for all players that it finds.
  void Run(Player& caller, const std::function<void()>& call);
  /// For calls: what others hear of it. It runs once the call has succeeded.
  void Afterwards(std::function<void()> notice);
  /// What happens by itself, like a call of nobody, after so many seconds of the world's time. It ends with the
  /// program.
  void Later(double seconds, std::function<void()> happening);
  /// Lets happen what is due.
  void GoOn();
  /// Waits until something may be due. Gives the lock away meanwhile.
  void Rest(std::unique_lock<std::mutex>& lock, const std::stop_token& stop);

  /// For groups and rooms, and for messages.
  Tickets RoomTickets, MessageTickets;
  /// What is written in this world.
  Conversations Talks;
  /// A player of the services is asked into a group and, if it isn't -1, to a certain seat. None without battles.
  std::function<void(int player, const std::string& group, int seat)> Invited;
  /// A friend whom the services play may ask the player into his group. None without battles, too.
  std::function<void(int player)> MayBeInvited;
  /// A player has logged in, so what he had open before has ended. None without battles, too.
  std::function<void(int player)> LoggedIn;
  /// Whoever uses the world holds it.
  std::mutex Lock;

  /// Writes the whole file anew.
  void Save();

  /// Milliseconds since 1970. While the device's clock has not been set, as on a machine without a battery, the world
  /// goes on from its last login: else seasons and first days would end.
  std::function<int64_t()> Now;
  /// Milliseconds of a clock that nobody can put right, for all that takes its time.
  std::function<int64_t()> Steady;
  double Seconds() const { return static_cast<double>(Now() / 1000); }
  /// What new players have behind them: the tutorials, and a few weeks of flying.
  bool TutorialsDone = true, Experienced = false;
  /// Nobody says anything that he wasn't asked for: for tests.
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
  std::unordered_map<std::string, const Player*> _storeAccounts;  // he may have another one by now
  std::multimap<int64_t, std::function<void()>> _later;           // by the steady clock
  std::condition_variable_any _news;                              // there is more of it
  bool _hasNews = false;

  bool _running = false;
  std::vector<std::pair<Player*, Player>> _touched;  // with what they were before the call
  std::vector<std::function<void()>> _notices;
};
