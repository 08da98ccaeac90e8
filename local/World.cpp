#include "local/World.h"

#include "activities/data/economy/ExpCfgData.h"
#include "config/CfgDataCollection.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/asset/StoredFile.h"
#include "engine/text/DateTime.h"

World::World(std::string file)
    : Now([] {
        return static_cast<int64_t>(std::chrono::system_clock::now().time_since_epoch() / std::chrono::milliseconds(1));
      }),
      _file(std::move(file)) {
  if (!std::filesystem::exists(_file)) return;
  const Value players = Json::ParseFile(ReadFile(_file), _file);
  for (const auto& [userId, player] : players.Entries()) {
    Players[userId.Text] = {player.Entries().GetInt("Number"), player["Keys"].Entries()};
  }
}

void World::Save() const {
  if (_file.empty()) return;
  Dictionary players;
  for (const auto& [userId, player] : Players) {
    if (player.Number) players.Add(userId, Dictionary{{"Number", player.Number}, {"Keys", player.Keys}});
  }
  ReplaceFile(_file, Json::Write(players, true));
}

constexpr int kZone = 28800;

std::string World::Monday() const {
  return Tarn::TimeManager::GetWeekFirstDay(DateTime::FromUnix(Seconds() + kZone)).ToString("yyyy-MM-dd");
}

void World::Begin(Player& player) {
  const auto isPlayer = [](const auto& entry) { return entry.second.Number != 0; };
  player.Number = 1001 + static_cast<int>(std::ranges::count_if(Players, isPlayer));

  const int64_t now = Now() / 1000;
  const DateTime date = DateTime::FromUnix(static_cast<double>(now + kZone));
  const auto json = [](Dictionary content) { return Json::Write(content); };
  player.Keys = {
      {"id", player.Number},
      {"Zone", kZone},
      {"UserAlias", "Pilot" + std::to_string(player.Number)},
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
      {"WeekInfo", json({{"day", Monday()}, {"seed", 1}})},
      {"PushPlane", json({{"tm", now}, {"pl", 0}, {"planes", Dictionary()}})},
      {"NewbieRecord", json({{"reg", now}, {"frozen", 0}})},
      {"OAProfile", json({{"MoH", Dictionary{{"reg", now}, {"med", -1}}}})},
  };
  if (TutorialsDone) FinishTutorials(player);
  if (Experienced) MakePilot(player);
}

void World::FinishTutorials(Player& player) {
  Dictionary stages;
  for (const char* stage : {"LearnFight", "BuyPlane", "Rename", "PlaySuvive", "BuyMissile", "BuyEngine", "T1", "T2"}) {
    stages.Add(stage, 1);
  }
  player.Keys.Set("TutorialStage", Json::Write(stages));
}

/// Everything is open to him, and he has something of everything.
void World::MakePilot(Player& player) {
  const Dictionary pilot{
      {"Exp", CfgDataCollection::GetExpCfgData()->GetMinExp(15)},
      {"CoinF", 100},
      {"CoinL", 100},
      {"KeyC", 5},
      {"PowerFragment", 200},
      {"PowerShard", 50},
      {"PowerCrystal", 20},
      {"DarkCrystal", 10},
      {"VSPoint", 300},
      {"OwnerPlanes", "[101,102,103]"},
      {"MissileGr", R"({"11": 99, "13": 30, "21": 9999, "23": 1000, "31": 99, "33": 20, "41": 99, "43": 20})"},
      {"Repo", R"({"VIP_1": 1, "DJ_1": 2, "DJ_11": 2, "DJ_21": 1, "DJ_31": 1, "GMK_1": 1, "GMK_2": 1, "S1_1": 1,
                   "YG_4": 5, "YG_9": 5, "DB_101": 10})"},
  };
  for (const auto& [key, value] : pilot) player.Keys.Set(key.Text, value);
}
