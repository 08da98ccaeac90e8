#include "app/lua/LuaEnvManager.h"
#include "battle/flow/rewards/BattleResultCalcSimulator.h"
#include "battle/flow/status/BattleStatus_Online.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "engine/type/Log.h"
#include "engine/type/Type.h"
#include "local/Deeds.h"
#include "local/Goods.h"
#include "local/People.h"
#include "local/Rewards.h"
#include "local/Seasons.h"
#include "local/Talk.h"
#include "local/Teams.h"
#include "local/rooms/RoomServer.h"
#include "local/rooms/battles/Battle.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "profiles/records/GameEtcKey.h"

// How battles end, and what they bring.

using Key = CloudMsgKey;
using Realtime::EventCode;
using enum Presence;

/// A player who leaves for good gives up the lives that he has.
void Battle::GiveUp(const Seat& from, const Dictionary& record) {
  BattleUnit& unit = Controlled(from, record);
  Pilot& pilot = PilotOf(from);
  pilot.Where = GaveUp;
  pilot.LeftAt = Clock();
  const bool wasOut = unit.Lives <= 0;
  pilot.End = wasOut || Mode == GameMode::REALTIME_FREE_FLIGHT ? Ending::Out : Ending::Missed;
  Relay(from, EventCode::EarlyExit, Dictionary{{Key::HashCode, unit.HashCode}});
  TakeLives(unit);
  // This value tells clients that the pilot has given up, so that they show no crash.
  if (!wasOut) unit.HP = static_cast<float>(std::numeric_limits<int>::min());
  TellNews();
  // Where the rest of the battle can't change the player's result, he sees it now.
  if (GameModeHelper::IsNullCampMode(Mode) || GameModeHelper::IsFreeMode(Mode)) Pay(pilot);
  Tell(from, EventCode::GameOver, Json::Write(Report()));
}

void Battle::TakeLives(BattleUnit& unit) {
  if (unit.IsAlive()) unit.DiedAt = Clock();
  unit.HP = std::min(unit.HP, 0.f);
  for (; unit.Lives > 0; unit.Lives--) CountDeath(unit, nullptr);
}
/// Takes all lives on a side that has no pilot for whom `counts` is true.
void Battle::TakeFromMissing(const std::function<bool(const Pilot&)>& counts) {
  for (const Pilot& pilot : Pilots) {
    const auto helps = [&](const Pilot& mate) { return mate.Side == pilot.Side && counts(mate); };
    if (std::ranges::none_of(Pilots, helps)) TakeLives(*pilot.Unit);
  }
}

// ---------------------------------------------------------------- who was there

/// Whether a pilot can be reached: his connection may have been dead for a while before anybody notices its end.
bool Battle::Answers(const Pilot& pilot) const {
  return pilot.TakesPart() && (!pilot.IsReal || !Server.Answers || Server.Answers(Seats.at(pilot.ActorNr).Peer));
}
/// Whether a pilot who answers has seen how the battle has ended: he was still there a second after he was told. Whose
/// line or game ends just then comes back for it.
bool Battle::KnowsResult(const Pilot& pilot) const {
  if (!pilot.IsReal || !Server.Answers) return true;
  return std::chrono::steady_clock::now() > *pilot.ToldAt + std::chrono::seconds(1) + RoomServer::kGoodLine;
}
int Battle::TimeAway(const Pilot& pilot) const { return pilot.Where > Away ? 0 : Clock() - pilot.LeftAt.value_or(0); }
/// The pilot is in the battle, or may still come back.
bool Battle::MayCome(const Pilot& pilot) const {
  constexpr int kPatience = 45'000;
  return pilot.Where != GaveUp && TimeAway(pilot) < kPatience;
}
/// Whether the pilot keeps what he has fought for, although he is away just now.
bool Battle::HasMissedLittle(const Pilot& pilot) const {
  constexpr int kShare = 4;  // of the battle
  return MayCome(pilot) && TimeAway(pilot) * kShare <= Clock();
}

// ---------------------------------------------------------------- the end

constexpr int kLongestResult = 60'000;  // milliseconds, if nobody closes the result
bool Battle::IsOver() const {
  const bool isEmpty = !HasPlayers() && !IsAnybody(Away);
  return _phase == Phase::Over && (isEmpty || Now() >= _closesAt);
}

void Battle::Finish() {
  TellNews();
  _endedAt = Clock();
  GoTo(Phase::Over);
  _closesAt = Now() + kLongestResult;
  for (Pilot& pilot : Pilots) {
    const bool isExcused = pilot.End == Ending::Missed && HasMissedLittle(pilot);
    if (isExcused || Answers(pilot)) pilot.End = Ending::Stayed;
    if (pilot.Where == Awaited) Seats.erase(pilot.ActorNr);  // he is too late
  }
  TellResults();
}
/// Players who may still come back are paid then: their client adds what the result shows to what they had at their
/// login. Whoever still loads the battle as the minute for that ends sees his result, too.
void Battle::TellResults() {
  for (Pilot& pilot : Pilots) {
    const bool isHere = Answers(pilot);
    const bool isTooLate = Now() >= (pilot.Where == Loading ? _closesAt : _phaseSince + kLongestResult);
    if (isHere || pilot.Where == GaveUp || isTooLate) Pay(pilot);
    if (isHere && pilot.IsReal && !pilot.ToldAt) {
      pilot.ToldAt = std::chrono::steady_clock::now();
      Tell(Seats.at(pilot.ActorNr), EventCode::GameOver, Json::Write(Report()));
    }
    if ((isHere && KnowsResult(pilot)) || (isTooLate && pilot.Where == Away)) pilot.Where = Done;
  }
  // Players who have seen their result don't get it a second time.
  std::erase_if(Seats,
                [this](const auto& seat) { return !seat.second.IsHere() && PilotOf(seat.second).Where == Done; });
}

// ---------------------------------------------------------------- the report

Dictionary Battle::Report() const {
  Dictionary players;
  const bool isFree = GameModeHelper::IsFreeMode(Mode);
  for (const Pilot& pilot : Pilots) {
    const BattleUnit& unit = *pilot.Unit;
    const bool isFair = pilot.End == Ending::Out || pilot.End == Ending::Stayed;
    const int reputation = isFree ? 0 : isFair ? 2 : -10;  // what he gains: "ReputationRule_2" tells players
    players.Add(std::to_string(unit.HashCode), Dictionary{{"md", pilot.Card.GetInt(Key::Medal)},
                                                          {"_sc", unit.Score},
                                                          {"c", static_cast<int>(unit.Camp)},
                                                          {"pln", ToValue(unit.PlanesFlown)},
                                                          {"pe", pilot.Choice.GetInt(Key::PlayEntry)},
                                                          {"prm", pilot.Premium.ToJson()},
                                                          {"ai", pilot.IsReal ? 0 : 1},
                                                          {"aa", pilot.End == Ending::Stayed ? 1 : 0},
                                                          {"ee", pilot.End == Ending::Out ? 1 : 0},
                                                          {"_rp", reputation},
                                                          {"pd", pilot.KnowsReward ? 1 : 0},
                                                          {"_th", Dictionary()}});
  }
  return {
      {"gameMode", EnumName(Mode)}, {"random", _draw}, {"battle", Outcome()}, {"players", players}, {"events", _kills}};
}

// ---------------------------------------------------------------- rewards

/// Asks the script that clients ask, too. The clock and the players' packets run on threads of their own, and each
/// needs its own Lua state.
static int MedalChange(int win, float medal, float opponents) {
  thread_local const auto rule = [] {
    const auto script = LuaState::Create();
    script->AddLoader(LuaEnvManager::FindScript);
    script->Run("require 'luaScript_main'");
    return script->Global<int(int, float, float)>("CalcMedal");
  }();
  return rule(win, medal, opponents);
}

static void KeepMedals(Player& player, int change) {
  Seasons::NoteFlight(player);
  for (const char* key : {"VSPoint", "SeasonVSPoint"}) {
    player.Keys.Set(key, std::max(player.Keys.GetInt(key) + change, 0));
  }
}
static void KeepReputation(Player& player, int change) {
  Edit<Dictionary>(player, "Reputation", [=](Dictionary& record) {
    record.Set("value", std::clamp(record.GetInt("value") + change, 0, 100));
  });
}

static void KeepCounts(Player& player, const BattleStatus_Online& status, const Dictionary& reward, int seconds,
                       int criticalHits) {
  const bool won = reward.GetInt("#win") == 1;
  const int kills = reward.GetInt("#killPlaneCnt");
  Edit<Dictionary>(player, "GameEtc", [&](Dictionary& counts) {
    const auto add = [&](const char* key, int amount) { counts.Set(key, counts.GetInt(key) + amount); };
    const bool isRanked = GameModeHelper::IsPVPMode(status.gameMode);
    add("TotleFlyTime", seconds);
    add("CritCount", criticalHits);
    add(isRanked ? GameEtcKey::RankedBattles : GameEtcKey::EventBattles, 1);
    add(isRanked ? GameEtcKey::RankedWins : GameEtcKey::EventWins, won);
    add(isRanked ? GameEtcKey::RankedSeconds : GameEtcKey::EventSeconds, seconds);
    const std::string size = status.gameMode == GameMode::REALTIME_VER_1V1   ? "PVP1"
                             : status.gameMode == GameMode::REALTIME_VER_2V2 ? "PVP2"
                                                                             : "";
    if (size.empty()) return;
    add((size + "Count").c_str(), 1);
    add((size + "WinCount").c_str(), won);
    add((size + "Kill").c_str(), kills);
  });
}

/// A player who never came has nothing to win or to lose.
void Battle::Pay(Pilot& pilot) {
  if (!pilot.IsReal || pilot.Where == Awaited || std::exchange(pilot.IsPaid, true)) return;
  World& world = Server.ThisWorld;
  ::Player& player = *world.FindNumber(pilot.Player);
  const auto pay = [&] {
    TakeWeapons(player, pilot.WeaponsUsed);
    TakeColorSmokes(player, pilot.SmokesUsed);
    Edit<Dictionary>(player, "GameEtc", [&](Dictionary& counts) {
      counts.Set(GameEtcKey::SmokeSeconds, counts.GetInt(GameEtcKey::SmokeSeconds) + pilot.Unit->SmokeTime);
    });
    for (const Pilot& other : Pilots) {
      if (&other != &pilot) Know(world, player, kMet, other.Player);
    }
    Command(world, player.Number, "ActiveUpdateProfile");
    if (GameModeHelper::IsFreeMode(Mode)) return;

    const auto status = BattleStatus_Online::Read(Report(), pilot.Unit->HashCode, player.Number);
    RewardedPlayer before = DescribeForReward(player, world.Seconds());
    before.MedalChange = MedalChange;
    const Dictionary reward = BattleResultCalcSimulator::CalcBattleResult(*status, status->premium, before);
    const int seconds = pilot.LeftAt.value_or(Clock()) / 1000;  // that he has flown
    PayReward(player, Mode, reward, world.Seconds());
    KeepMedals(player, reward.GetInt("medal"));
    KeepReputation(player, status->reputation);
    KeepCounts(player, *status, reward, seconds, pilot.Unit->CriticalHits);
    Teams::Honour(world, player, reward.GetInt("medal"));
    CountBattle(player, {.Mode = Mode,
                         .Won = reward.GetInt("#win") == 1,
                         .WithTeam = pilot.HasMates,
                         .Kills = reward.GetInt("#killPlaneCnt"),
                         .CriticalHits = pilot.Unit->CriticalHits,
                         .Seconds = seconds});
  };
  try {
    world.Run(player, pay);
  } catch (const std::exception& error) {
    Log::Exception(error, "A battle can't be paid.");  // the others are
  }
}
