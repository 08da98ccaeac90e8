#include "local/World.h"

#include <fstream>

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/Guarded.h"
#include "core/crypto/EncryptUtils.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/SinceBoot.h"
#include "engine/text/DateTime.h"
#include "engine/text/Text.h"
#include "engine/type/Error.h"
#include "engine/type/Log.h"
#include "local/Crowd.h"
#include "local/Deeds.h"
#include "local/People.h"
#include "local/Periods.h"

constexpr int kFirstNumber = 1001;

int NumberOf(const Dictionary::Key& key) { return ParseNumber<int>(key.Text).value_or(0); }

/// Without its players a world begins anew, and so do its conversations.
static std::string TalksOf(const std::string& players) {
  if (players.empty()) return "";
  const std::string talks = players + ".talks";
  if (!std::filesystem::exists(players)) std::filesystem::remove(talks);
  return talks;
}

World::World(std::string file, double earliest)
    : Talks(TalksOf(file)),
      Now([] {
        return static_cast<int64_t>(std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1));
      }),
      Steady([] { return static_cast<int64_t>(SinceBoot() * 1000); }),
      _file(std::move(file)),
      _changes(_file + ".changes") {
  if (_file.empty()) return;
  bool isKnown = false;
  if (!std::filesystem::exists(_file)) {
    std::filesystem::remove(_changes);  // somebody has removed the file, to begin anew
  } else if (!(isKnown = Read(_file))) {
    isKnown = Read(_file + ".old");
    std::filesystem::rename(_file, _file + ".damaged");
    if (isKnown) ReadChanges(_changes + ".old");
  }
  ReadChanges(_changes);
  // A player of whom only changes are left isn't whole, so he is dropped. So is what belongs to all if no file could be
  // read.
  std::erase_if(_players, [&](const auto& player) {
    const bool isCommon = player.first == kCommon;
    return isCommon ? !isKnown : player.second.Number < 1;
  });
  double last = earliest;
  for (auto& [userId, player] : _players) {
    player.UserId = userId;
    if (player.Number) _numbered[player.Number] = &player;
    KnowStoreAccounts(player);
    if (!Crowd::Has(player.Number)) last = std::max(last, player.Keys.GetDouble(kLastLogin));
  }
  Now = [=, calendar = Now, steady = Steady, began = Steady()] {
    const int64_t now = calendar();
    return now < earliest * 1000 ? std::llround(last * 1000) + steady() - began : now;
  };
  Save();
}

// ---------------------------------------------------------------- the file

/// Such a file isn't damaged, so no older copy takes its place.
struct NewerWorld : Error {
  using Error::Error;
};

bool World::Read(const std::string& file) {
  try {
    const Value world = Json::ParseFile(ReadFile(file), file);
    if (world.Kind() != ValueKind::Dictionary) throw FormatError("It holds no players.");
    const int version = world.Entries().GetInt("Version");
    if (version > kVersion) {
      throw NewerWorld("A newer version of the game has played in \"" +
                       std::filesystem::path(file).parent_path().string() +
                       "\", and this one would damage what its players have. Take the newer one, or move that folder "
                       "away to begin anew.");
    }
    const Value players = version ? world["Players"] : world;  // the first version wrote nothing else
    for (const auto& [userId, player] : players.Entries()) {
      const int number = player.Entries().GetInt("Number");
      if (number < 1 && userId.Text != kCommon) throw FormatError("It has a player without a number.");
      _players[userId.Text] = {userId.Text, number, player["Keys"].Entries()};
    }
    return true;
  } catch (const NewerWorld&) {
    throw;
  } catch (const std::exception& error) {
    Log::Error("The players in \"" + file + "\" can't be read, and those of an older copy count. " + error.what());
    _players.clear();
    return false;
  }
}

/// Each line has the new values of one call. The last one may be cut off: that call has not happened.
void World::ReadChanges(const std::string& file) {
  if (!std::filesystem::exists(file)) return;
  const std::string text = ReadFile(file);
  for (const auto line : Split(text, '\n')) {
    const Value players = Json::Parse(line);
    for (const auto& [userId, keys] : players.Entries()) {
      Player& player = _players[userId.Text];
      for (const auto& [key, value] : keys.Entries()) {
        if (value.IsNone()) {
          player.Keys.Remove(key);
        } else {
          player.Keys.Set(key, value);
        }
      }
      player.Number = player.Keys.GetInt("id");
    }
  }
}

void World::Save() {
  if (_file.empty()) return;
  Dictionary players;
  for (const auto& [userId, player] : _players) {
    if (player.Number || userId == kCommon)
      players.Add(userId, Dictionary{{"Number", player.Number}, {"Keys", player.Keys}});
  }
  ReplaceFile(_file, Json::Write(Dictionary{{"Version", kVersion}, {"Players", players}}, true));
  std::error_code none;
  std::filesystem::rename(_changes, _changes + ".old", none);  // the changes lead from the old copy to the new file
}

// ---------------------------------------------------------------- calls

Player& World::Find(const std::string& userId) {
  Player& player = _players.try_emplace(userId, userId).first->second;
  Touch(player);
  return player;
}
Player* World::FindNumber(int number) {
  const auto player = _numbered.find(number);
  if (player == _numbered.end()) return nullptr;
  Touch(*player->second);
  return player->second;
}

void World::KnowStoreAccounts(const Player& player) {
  for (const char* store : kStoreAccounts) {
    if (player.Keys.Has(store)) _storeAccounts[player.Keys[store].Text()] = &player;
  }
}
const Player* World::FindStoreAccount(const std::string& storeId) const {
  const auto found = _storeAccounts.find(storeId);
  if (found == _storeAccounts.end()) return nullptr;
  const Player* const player = found->second;
  const auto isHis = [&](const char* store) {
    return player->Keys.Has(store) && player->Keys[store].Text() == storeId;
  };
  return std::ranges::any_of(kStoreAccounts, isHis) ? player : nullptr;
}

void World::Touch(Player& player) {
  const bool isKnown = std::ranges::count(_touched, &player, &std::pair<Player*, Player>::first) > 0;
  if (_running && !isKnown) _touched.emplace_back(&player, player);
}

void World::Run(Player& caller, const std::function<void()>& call) {
  _running = true;
  Touch(caller);
  try {
    call();
    Renew(*this, caller);  // for others it waits until a call of their own, which tells them what has changed
    for (size_t i = 0; i < _touched.size(); i++) Settle(*this, *_touched[i].first);  // which may find more of them
    KeepChanges();
  } catch (...) {
    for (auto& [player, before] : _touched) {
      if (!before.Number) _numbered.erase(player->Number);
      *player = std::move(before);
    }
    _touched.clear();
    _notices.clear();
    _running = false;
    throw;
  }
  for (const auto& [player, before] : _touched) KnowStoreAccounts(*player);
  _touched.clear();
  _running = false;
  for (const auto& notice : std::exchange(_notices, {})) Guarded("News of a call", notice);
}
void World::Afterwards(std::function<void()> notice) { _notices.push_back(std::move(notice)); }

void World::Later(double seconds, std::function<void()> happening) {
  _later.emplace(Steady() + std::llround(seconds * 1000), std::move(happening));
  _hasNews = true;
  _news.notify_all();
}
void World::GoOn() {
  while (!_later.empty() && _later.begin()->first <= Steady()) {
    const auto happening = _later.extract(_later.begin());
    Guarded("What was due", [&] { Run(Common(), happening.mapped()); });
  }
}

void World::Rest(std::unique_lock<std::mutex>& lock, const std::stop_token& stop) {
  const int64_t longest = IsWalk ? 10 : 1000;  // milliseconds: a walk's time leaps
  const int64_t due = _later.empty() ? longest : std::clamp<int64_t>(_later.begin()->first - Steady(), 0, longest);
  _news.wait_for(lock, stop, std::chrono::milliseconds(due), [this] { return std::exchange(_hasNews, false); });
}

void World::KeepChanges() {
  if (_file.empty()) return;
  Dictionary players;
  for (const auto& [player, old] : _touched) {
    const Dictionary &before = old.Keys, &now = player->Keys;
    Dictionary changed;
    for (const auto& [key, value] : now) {
      if (!before.Has(key) || !(before[key] == value)) changed.Add(key, value);
    }
    for (const auto& [key, value] : before) {
      if (!now.Has(key)) changed.Add(key, Value());
    }
    if (changed.Size() > 0) players.Add(player->UserId, changed);
  }
  if (players.Size() == 0) return;
  std::ofstream file(_changes, std::ios::app);
  file << '\n' << Json::Write(players) << std::flush;
  if (!file) throw FileError("The file \"" + _changes + "\" can't be written.");
}

// ---------------------------------------------------------------- players

void World::Begin(Player& player, int number, Dictionary keys) {
  player.Number = number;
  player.Keys = std::move(keys);
  _numbered[number] = &player;
}

void World::Begin(Player& player) {
  const int last = _numbered.empty() ? 0 : _numbered.rbegin()->first;
  const int number = std::max(kFirstNumber, last + 1);
  const int64_t now = Now() / 1000;
  const DateTime date = DateTime::FromUnix(static_cast<double>(now + kServersZone));
  const auto json = [](Dictionary content) { return Json::Write(content); };
  Dictionary keys{
      {"id", number},
      {"Zone", player.Zone.value_or(kServersZone)},
      {"UserAlias", std::string(kFirstName) + std::to_string(number)},
      {"UserAvatar", "10011001"},
      {"CreateAt", date.ToString("yyyy-MM-dd HH:mm:ss")},
      {"Exp", 0},
      {"Gold", 100'000},
      {"Diamond", 1000},
      {"CreditDiamond", 0},
      {"CoinF", 0},
      {"CoinL", 0},
      {"KeyC", 0},
      {"PowerFragment", 0},
      {"PowerShard", 0},
      {"PowerCrystal", 0},
      {"DarkCrystal", 0},
      {"TeamId", 0},
      {"VSPoint", 0},
      {"Vip", 0},
      {"OwnerPlanes", "[101]"},
      {"MissileGr", json({{"11", 99}, {"21", 9999}, {"31", 99}, {"41", 99}})},
      {"TutorialStage", "{}"},
      {"Reputation", json({{"time", now}, {"value", 100}})},
      {"PushPlane", json({{"tm", now}, {"pl", 203}, {"planes", Dictionary{{"203", 0}}}})},
      {"NewbieRecord", json({{"reg", now}, {"frozen", 0}})},
      {"OAProfile", json({{"MoH", Dictionary{{"reg", now}, {"med", -1}}}})},
      {"IAPRecord", json({{"Novice", Dictionary{{"et", now + 7 * kDay}}}})},
      {"TeamEtc", json({{"ct", now}})},
  };
  // A guest goes by his device, which is also his account with the store.
  for (const char* store : kStoreAccounts) keys.Add(store, EncryptUtils::Md5(player.UserId));
  Begin(player, number, std::move(keys));
  player.Keys.Set("WeekInfo", json({{"day", NameOfWeek(ClockOf(*this, player).Monday())}, {"seed", 1}}));
  const bool isExperienced = Experienced || player.Device.starts_with(kExperienced);
  if (isExperienced) MakePilot(player);
  constexpr size_t kDigits = 32, kNameless = kExperienced.size() + kDigits;
  if (player.Device.starts_with(kExperienced) && player.Device.size() > kNameless) {
    const std::string name = ReadName(player.Device.substr(kExperienced.size(), player.Device.size() - kNameless));
    if (!name.empty() && !IsOfAnother(*this, player, name)) player.Keys.Set("UserAlias", name);
  }
  if (TutorialsDone || isExperienced) return FinishTutorials(player);
  player.Keys.Set("OwnerPlanes", "[]");
  player.Keys.Set("Diamond", 0);
  player.Keys.Set("Gold", 0);
}

void World::FinishTutorials(Player& player) {
  Dictionary stages;
  for (const char* stage : {"LearnFight", "BuyPlane", "Rename", "PlaySuvive", "BuyMissile", "BuyEngine", "T1", "T2"}) {
    stages.Add(stage, 1);
  }
  player.Keys.Set("TutorialStage", Json::Write(stages));
}

/// Everything is open to such a player, and he has something of everything.
void World::MakePilot(Player& player) {
  const Dictionary pilot{
      {"Exp", CfgDataCollection::Get<ExpCfgData>()->GetMinExp(15)},
      {"CoinF", 100},
      {"CoinL", 100},
      {"KeyC", 5},
      {"PowerFragment", 200},
      {"PowerShard", 50},
      {"PowerCrystal", 20},
      {"DarkCrystal", 10},
      {"VSPoint", 300},
      {"SeasonVSPoint", 300},
      {"SeasonReward", 100},
      {"TeamSeasonReward", 50},
      {"OwnerPlanes", "[101,102,103]"},
      {"MissileGr", R"({"11": 99, "13": 30, "21": 9999, "23": 1000, "31": 99, "33": 20, "41": 99, "43": 20})"},
      {"Repo",
       R"({"VIP_1": 1, "DJ_1": 2, "DJ_11": 2, "DJ_21": 1, "DJ_31": 1, "GMK_1": 1, "GMK_2": 1, "S0_1": 2,
                   "YG_4": 5, "YG_9": 5, "DB_101": 10})"},
  };
  for (const auto& [key, value] : pilot) player.Keys.Set(key.Text, value);
}
