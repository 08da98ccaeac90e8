#include "local/Periods.h"

#include "activities/DailyTaskProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "config/tasks/DailyTaskCfgData.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/object/Random.h"
#include "engine/text/DateTime.h"
#include "local/Crowd.h"
#include "local/Deeds.h"
#include "local/Goods.h"
#include "profiles/records/ReputationProfile.h"

Tarn::PlayerClock ClockOf(const World& world, const Player& player) { return ClockOf(player, world.Seconds()); }
Tarn::PlayerClock ClockOf(const Player& player, double time) { return {time, player.Keys.GetDouble("Zone")}; }

std::string NameOfWeek(DateTime monday) { return monday.ToString("yyyy-MM-dd"); }
bool IsThisWeek(const Tarn::PlayerClock& clock, const std::string& name) {
  return name == NameOfWeek(clock.Monday()) || name == NameOfWeek(clock.Monday().AddDays(7));
}

/// Changes the times that one of the player's records has under these names.
static void Redate(Player& player, const char* key, const std::vector<std::string_view>& names,
                   const std::function<double(double)>& change) {
  const std::function<Value(const Value&)> redate = [&](const Value& record) -> Value {
    if (record.Kind() != ValueKind::Dictionary) return record;
    Dictionary redated;
    for (const auto& [name, value] : record.Entries()) {
      const double time = std::ranges::count(names, name.Text) > 0 ? value.To(0.0) : 0;
      const double changed = time > 0 ? change(time) : time;
      redated.Add(name, changed == time ? redate(value) : Value(changed));
    }
    return redated;
  };
  if (!player.Keys.Has(key)) return;
  const Value before = Read(player, key), after = redate(before);
  if (!(after == before)) player.Keys.Set(key, Json::Write(after));
}

/// Shifts times that stand for a day, so that they go on showing the day that the player's device showed. So no day
/// comes twice.
void FollowDevice(Player& player) {
  if (player.Number == 0 || !player.Zone) return;
  const int before = player.Keys.GetInt("Zone"), zone = std::clamp(*player.Zone, -kDay, kDay);  // none is so far away
  if (zone == before) return;
  player.Keys.Set("Zone", zone);
  for (const char* key : {"DailyTask", "ScoreBox", "OAProfile", "NewbieRecord", "GameEtc", "IAPRecord"}) {
    Redate(player, key, {"tm", "reg", "daily", "t", "lt", "et"}, [=](double time) { return time + before - zone; });
  }
}

/// After a clock that was ahead has been put right, the player's records have times that lie ahead, and nobody waits
/// until then. What began at such a time begins now; all else counts as long past. Days are for `PlayerClock`.
static void ForgetFuture(const World& world, Player& player) {
  constexpr int kTolerance = 60;  // clocks are corrected a little all the time
  struct Moment {
    const char *Record, *Name;
    bool Begins = false;
    int Tolerance = kTolerance;
  };
  constexpr int kFarthest = 3 * kDay;  // a player who travels west may have begun tomorrow
  static constexpr Moment kMoments[] = {
      {"ChatEtc", "t"},
      {"LuckyChest", "tm"},
      {"PushPlane", "tm"},
      {"TeamEtc", "lt"},
      {"TeamEtc", "ct", true},
      {"Reputation", "time", true},
      {"NewbieRecord", "reg", true, kFarthest},
      {"OAProfile", "reg", true, kFarthest},
  };
  const double now = world.Seconds();
  for (const auto& [record, name, begins, tolerance] : kMoments) {
    const double latest = now + tolerance, otherwise = begins ? now : 0;
    Redate(player, record, {name}, [=](double time) { return time > latest ? otherwise : time; });
  }
  const Value boosts = Read(player, "Premiums");
  for (const auto& [id, span] : boosts.Entries()) {
    const std::string text = span.Text();  // "3600@1700000000"
    const size_t at = text.find('@');
    if (at == text.npos || ParseNumber<double>(text.substr(at + 1)).value_or(0) <= now + kTolerance) continue;
    Edit<Dictionary>(player, "Premiums",
                     [&](Dictionary& all) { all.Set(id, Format("{0}@{1}", text.substr(0, at), now)); });
  }
  if (player.Keys.GetDouble("ForbiddenChatTime") > now + kSilence) player.Keys.Set("ForbiddenChatTime", 0);
}

void MarkToday(const Tarn::PlayerClock& clock, Dictionary& record, const char* time) {
  if (!clock.IsToday(record.GetDouble(time))) record.Set(time, clock.Now);
}

// ---------------------------------------------------------------- the day

/// The tasks of everybody come first, the rare one last; the others are drawn.
static std::vector<int> DrawTasks(const Player& player) {
  constexpr int kFirstDrawn = 1000, kFirstRare = 2000;
  constexpr size_t kSlots = DailyTaskProfile::Slots;
  std::vector<int> drawn = CfgDataCollection::Get<DailyTaskCfgData>()->GetTaskIds(LevelOf(player));
  for (size_t i = drawn.size(); i > 1; i--) std::swap(drawn[i - 1], drawn[Random::Range(0, static_cast<int>(i))]);
  const auto rare = std::ranges::find_if(drawn, [](int id) { return id >= kFirstRare; });
  const int rareTask = rare == drawn.end() ? 0 : *rare;
  std::erase_if(drawn, [](int id) { return id >= kFirstRare; });
  std::ranges::stable_sort(drawn, {}, [](int id) { return id < kFirstDrawn ? id : kFirstDrawn; });
  if (drawn.size() >= kSlots) drawn.resize(kSlots - 1);
  if (rareTask) drawn.push_back(rareTask);
  return drawn;
}

static void BeginDay(World& world, Player& player) {
  Dictionary slots, boxes;
  for (const int id : DrawTasks(player)) {
    const auto task = CfgDataCollection::Get<DailyTaskCfgData>()->GetDailyTaskCfgDetail(id);
    slots.Add(std::to_string(slots.Size() + 1),
              Dictionary{{"id", id}, {"tt", task->taskType}, {"te", task->targetExtra}, {"cur", 0}, {"rcv", 0}});
  }
  for (const int id : CfgDataCollection::Get<ScoreBoxCfgData>()->GetIds()) {
    boxes.Add(std::to_string(id), Dictionary{{"rcv", 0}});
  }
  const double now = world.Seconds();
  player.Keys.Set("DailyTask", Json::Write(Dictionary{{"tm", now}, {"slots", slots}}));
  player.Keys.Set("ScoreBox", Json::Write(Dictionary{{"tm", now}, {"sc", 0}, {"box", boxes}}));
  CountDeed(player, DeedType::LogIn);
}

// ---------------------------------------------------------------- the week

/// The key with the value that `key` had in the last week or season.
static std::string Last(const std::string& key) { return ".last" + key; }
std::string WeekKey(const World& world, const Player& player, const std::string& key, double began) {
  const auto clock = ClockOf(world, player);
  return clock.At(began) < clock.Monday() ? Last(key) : key;
}

/// Begins a new week if it is due: both races start again.
static void BeginWeek(const World& world, Player& player) {
  const auto clock = ClockOf(world, player);
  if (IsThisWeek(clock, Read(player, "WeekInfo")["day"].Text())) return;
  for (const char* key : {"WeekInfo", "TaskLevelRace", "TaskLevelRaceX2"}) {
    player.Keys.Set(Last(key), Value(player.Keys[key]));
  }
  player.Keys.Set("WeekInfo",
                  Json::Write(Dictionary{{"day", NameOfWeek(clock.Monday())}, {"seed", Random::Range(0, 999)}}));
  for (const char* race : {"TaskLevelRace", "TaskLevelRaceX2"}) player.Keys.Set(race, "{}");
}

// ---------------------------------------------------------------- the season pass

constexpr const char* kPass = "GoldenHelmet";

/// Records say when their season began, which is safer than its id: the ids of seasons have changed once.
static Dictionary PassOfSeason(const Player& player, const std::string& key, const GoldenHelmetSeason& season) {
  const Dictionary record = Read(player, key).Entries();
  const bool isIts =
      record.Has("start") ? record.GetDouble("start") == season.startTimestamp : record.GetInt("id") == season.id;
  return isIts ? record : Dictionary();
}
Dictionary PassOfSeason(const Player& player, const GoldenHelmetSeason& season) {
  return PassOfSeason(player, kPass, season);
}

static void BeginSeason(World& world, Player& player) {
  const auto season = CfgDataCollection::Get<GoldenHelmetCfgData>()->GetSeasonAtGivenTime(world.Seconds());
  if (!season) return;
  Dictionary record = PassOfSeason(player, *season);
  if (record.GetInt("id") == season->id) return;
  if (record.Size() == 0) {
    // A clock that was ahead may have begun the next season already: then the present one goes on with its old record.
    record = PassOfSeason(player, Last(kPass), *season);
    player.Keys.Set(Last(kPass), Value(player.Keys[kPass]));
  }
  if (record.Size() == 0) {
    record = {
        {"start", season->startTimestamp}, {"sc", 0}, {"ti", 0}, {"task", Dictionary()}, {"recLev", Dictionary()}};
  }
  record.Set("id", season->id);
  player.Keys.Set(kPass, Json::Write(record));
}

// ---------------------------------------------------------------- the first days

/// Players from the time before these events get them, too. What counts is when they began to play.
static void AddFirstDays(Player& player) {
  const Value activities = Read(player, "OAProfile");
  if (activities.Entries().Has("GrowFund") && activities.Entries().Has("TeCa")) return;
  const double start = Read(player, "NewbieRecord").Entries().GetDouble("reg");
  Edit<Dictionary>(player, "OAProfile", [=](Dictionary& all) {
    if (!all.Has("GrowFund")) all.Set("GrowFund", Dictionary{{"reg", start}, {"lev", -1}});
    if (!all.Has("TeCa")) all.Set("TeCa", Dictionary{{"reg", start}});
  });
}

bool IsFirstDaysOver(const World& world, const Player& player, const Dictionary& event, float duration) {
  const auto clock = ClockOf(world, player);
  return clock.At(event.GetDouble("reg")).Date().AddSeconds(duration) < clock.Local();
}

/// Some reputation comes back every two hours. The two hours also pass while the player has all of it, so what he loses
/// then is not made good at once.
void RestoreReputation(const World& world, Player& player) {
  const Value record = Read(player, "Reputation");
  const int64_t begin = record.Entries().GetLong("time");
  const int64_t steps = (world.Now() / 1000 - begin) / ReputationProfile::TwoHours;
  if (steps < 1) return;
  const int recovery = CfgDataCollection::Get<MiscCfgData>()->Get("RecoveryReputationPerTwoHours", 0);
  const int64_t value = std::min<int64_t>(record.Entries().GetInt("value") + steps * recovery, 100);
  player.Keys.Set("Reputation",
                  Json::Write(Dictionary{{"time", begin + steps * ReputationProfile::TwoHours}, {"value", value}}));
}

void Renew(World& world, Player& player) {
  if (player.Number == 0 || Crowd::Has(player.Number)) return;
  ForgetFuture(world, player);
  RestoreReputation(world, player);
  AddFirstDays(player);
  const Value day = Read(player, "DailyTask");
  if (!ClockOf(world, player).IsToday(day.Entries().GetDouble("tm"))) BeginDay(world, player);
  BeginWeek(world, player);
  BeginSeason(world, player);
}

void RenewMissions(const World& world, Player& player) {
  const Value missions = Read(player, "TaskWarship");
  for (const auto& [mission, time] : missions["resetRwd"].Entries()) {
    const double rest = time.To(0.0) - world.Seconds();
    if (rest > 0 && rest <= kMissionRest) continue;
    EditPart(player, "TaskWarship", "resetRwd", [&](Dictionary& waiting) { waiting.Remove(mission.Text); });
    EditPart(player, "TaskWarship", "M" + mission.Text, [](Dictionary& levels) { levels = {{"-1", 1}}; });
  }
}
