/*
 * Runs one battle from the gathering of its players to the telling of its result. Step drives the
 * phases from Gathering through Loading and Running to Over, while Enter, Leave, Hear and
 * HearState bring in what clients do. Pilots holds who flies and how present he is, Units holds
 * what can be hit, and each pilot points to his unit. Changes in units and score go out through
 * TellNews. Modes hook in through virtual methods such as GoOn and IsDecided, which are called at
 * fixed places in this flow.
 */
#include "local/rooms/battles/Battle.h"

#include <algorithm>

#include "battle/units/UnitProperty.h"
#include "battle/units/bridges/UnitActorNrMgr.h"
#include "config/CfgDataCollection.h"
#include "config/CfgDataUtils.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "config/places/BirthPointCfgData.h"
#include "config/settings/MiscCfgData.h"
#include "core/math/VectorUtils.h"
#include "engine/asset/Json.h"
#include "engine/net/RoomClient.h"
#include "engine/type/Error.h"
#include "local/rooms/RoomServer.h"
#include "local/rooms/battles/ServerTable.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/PlaneAgent.h"

using Key = CloudMsgKey;
using Realtime::EventCode;
using enum Presence;

constexpr int kEndless = 99;             // lives. At 0 clients would remove the unit for good
constexpr int kLongestLoading = 30'000;  // milliseconds

// Besides setting the number of lives, the result divides battles in two: only where it is below
// kEndless do Step and EachSecond take the lives of a side whose pilots are missing.
static int LivesIn(GameMode mode) {
  if (GameModeHelper::IsMultiLife(mode)) return 3;
  return mode == GameMode::REALTIME_ACT_TSC || mode == GameMode::REALTIME_ACT_SC ? 1 : kEndless;
}

Battle::Battle(RoomServer& server, const Match& match)
    : ServedRoom(server, match.Room, {.EmptyTime = -1, .PlayerTime = -1, .Visible = false}),
      Mode(static_cast<GameMode>(match.Settings.Get<int>(Key::GameMode))),
      Terrain(match.Settings.Get<TerrainName>(Key::Terrain)),
      AllLives(LivesIn(Mode)),
      Pilots(SeatPilots(server.ThisWorld, server.Random, match)),
      _settings(match.Settings),
      _draw(static_cast<int>(server.Random() >> 1)),
      _phaseSince(Now()) {
  // Pilots keep plain pointers to units. These stay valid when a mode adds more units later,
  // because the list owns each unit through a unique_ptr and only the pointers move when it grows.
  for (Pilot& pilot : Pilots) {
    pilot.Unit = &AddUnit(pilot.Side);
    pilot.Unit->ActorNr = pilot.ActorNr;
    pilot.Unit->AIId = pilot.AIId;
    pilot.Unit->Pilot = pilot.Card;
    pilot.Unit->Lives = pilot.Unit->TotalLives = AllLives;
    // Pilots of the services get no seat, so loops over Seats reach real players only.
    if (pilot.IsReal) Seats[pilot.ActorNr] = {.ActorNr = pilot.ActorNr, .Player = pilot.Player};
  }
}

BattleUnit& Battle::AddUnit(Camp side) {
  BattleUnit& unit = *Units.emplace_back(std::make_unique<BattleUnit>());
  // The new unit is already the last in the list, and FindUnit searches from the front. If an
  // older unit has the code 77 and 77 is drawn again, the older one is found, the addresses
  // differ, and another code is drawn. 0 is never given.
  do {
    unit.HashCode = static_cast<int>(Server.Random() >> 1);
  } while (unit.HashCode == 0 || FindUnit(unit.HashCode) != &unit);
  unit.Camp = side;
  return unit;
}
BattleUnit* Battle::FindUnit(int hashCode) const {
  const auto found = std::ranges::find(Units, hashCode, [](const auto& unit) { return unit->HashCode; });
  return found == Units.end() ? nullptr : found->get();
}

// Serves the first life as well as later ones. Units without a pilot skip the arming. Lives are
// not refilled here: they are set once, when the battle is made.
void Battle::Bear(BattleUnit& unit, const Ref<Coord>& place) {
  const auto pilot = std::ranges::find(Pilots, &unit, &Pilot::Unit);
  if (pilot != Pilots.end()) Arm(Server.ThisWorld, *pilot, Mode);
  unit.HP = unit.TotalHP = unit.Own().HP;
  unit.Birth = place;
  unit.Place = place->Position;
  unit.BornAt = Clock();
  unit.IsAerobatic = false;
  unit.SmokesUntil = 0;
  unit.Attackers.clear();
}

/// The first half of the places is Blue's, the second Red's.
Ref<Coord> Battle::BirthPlace(const Pilot& pilot) const {
  const auto points = ServerTable<BirthPointCfgData>().GetBirthPoints(Mode, Terrain);
  if (!points || points->empty()) throw Error("There are no places where this battle could begin.");
  // Counts the pilots of the same side who come earlier in the list, so that each gets the next
  // place. With 8 points, the second Red pilot has index 1, and the half added for Red makes it 5.
  // The modulo keeps the index inside the list when a side has more pilots than places.
  size_t index = 0;
  for (const Pilot& other : Pilots) {
    if (&other == &pilot) break;
    index += other.Side == pilot.Side;
  }
  if (pilot.Side == Camp::Red) index += points->size() / 2;
  const Coord& point = *points->at(index % points->size());
  return BattleUnit::PlaceAt(point.Position, point.Angle);
}

// ---------------------------------------------------------------- who comes and goes

int Battle::Refuses(int) const { return RoomRefusal::Closed; }
// A pilot who has given up, or has been away for 45 seconds, is no longer awaited, and nobody is
// once the battle is over.
bool Battle::Awaits(int player) const {
  const auto isAwaited = [=, this](const Pilot& pilot) { return pilot.Player == player && MayCome(pilot); };
  return _phase != Phase::Over && std::ranges::any_of(Pilots, isAwaited);
}

// The result is dereferenced without a check, so each seat has to belong to a player among the
// pilots.
Pilot& Battle::PilotOf(const Seat& seat) {
  return *std::ranges::find_if(Pilots, [&](const Pilot& pilot) { return pilot.Player == seat.Player; });
}
static Dictionary NameOf(const Pilot& pilot) {
  return {{Key::ActorNr, pilot.ActorNr}, {Key::HashCode, pilot.Unit->HashCode}};
}

/// Whether the client has just logged in, and has built nothing of the battle yet.
static bool ComesFromLogin(const Seat& seat) { return seat.Properties["CurrentScene"].Text() == "Level1"; }

void Battle::Enter(Seat& seat, bool) {
  Pilot& pilot = PilotOf(seat);
  // Has to be looked at on entering, before the report is written: it sets "pd" there for a player
  // who was already paid and has logged in since.
  pilot.KnowsReward |= pilot.IsPaid && ComesFromLogin(seat);
  // The player's connection may have ended before he heard the result.
  if (pilot.Where >= GaveUp) return Tell(seat, EventCode::GameOver, Json::Write(Report()));
  // Only a return is announced. Somebody who comes for the first time was never reported as gone.
  if (pilot.Where == Away) Announce(EventCode::PlayerJoinBattlefiled, NameOf(pilot));
  pilot.Where = Loading;
  pilot.ToldAt.reset();
  // Gives a late player the full time to load before the room closes. The maximum only ever moves
  // the closing time back.
  if (_phase == Phase::Over) _closesAt = std::max(_closesAt, Now() + kLongestLoading);
  // While players still gather there is nothing to load. They are all invited together in Open.
  if (_phase != Phase::Gathering) Invite(seat);
}
void Battle::Leave(Seat& seat, bool keepsPlace) {
  Pilot& pilot = PilotOf(seat);
  if (pilot.Where >= GaveUp) return;
  // He is finished only if he has been told the result and his place isn't kept. Otherwise he
  // counts as away and may come back.
  pilot.Where = pilot.ToldAt && !keepsPlace ? Done : Away;
  // Finish has already settled how each pilot ended, so leaving afterwards must not change LeftAt
  // or End.
  if (_phase == Phase::Over) return;
  pilot.LeftAt = Clock();
  // Missed is provisional: Finish turns it into Stayed if the pilot was away for no more than a
  // quarter of the battle.
  pilot.End = pilot.Unit->Lives <= 0 ? Ending::Out : Ending::Missed;
  // A pilot who is away counts as loaded, which frees the others' loading pages from waiting for
  // him.
  if (_phase == Phase::Loading) TellWhoHasLoaded();
  Announce(EventCode::PlayerLeaveBattlefiled, NameOf(pilot));
  Abandon(*pilot.Unit);
  TellNews();
}

// Clock() depends on the phase. It counts from _phaseSince only while the battle is running, and
// gives _endedAt otherwise, which is 0 before the end. Finish therefore has to read the clock
// before it changes the phase.
void Battle::GoTo(Phase phase) {
  _phase = phase;
  _phaseSince = Now();
}

/// All players are in, or the others have to begin without them.
void Battle::Open() {
  // Units have to exist and have begun their lives before the phase changes, since from then on
  // Load may describe them to a client.
  AddUnits();
  for (Pilot& pilot : Pilots) Bear(*pilot.Unit, BirthPlace(pilot));
  GoTo(Phase::Loading);
  for (const auto& [nr, seat] : Seats) Invite(seat);
}
void Battle::Invite(const Seat& seat) const {
  List members;
  for (const Pilot& pilot : Pilots) {
    // Works on a copy, so that what is added for this message doesn't end up in the pilot's own
    // card.
    Dictionary card = pilot.Card;
    card.Set(Key::Camp, static_cast<uint8_t>(pilot.Side));
    card.Set(Key::ActorNr, pilot.ActorNr);
    card.Set(Key::HashCode, pilot.Unit->HashCode);
    card.Set(Key::LoadingState, pilot.Where != Loading);
    members.push_back(std::move(card));
  }
  Tell(seat, EventCode::StartLoadBattlefield,
       Dictionary{{Key::ActorProperties, members}, {Key::GroupProperties, _settings}});
}

/// Tells who has loaded the battle: the loading page waits for all others.
void Battle::TellWhoHasLoaded() const {
  Dictionary loaded;
  for (const Pilot& pilot : Pilots) {
    if (pilot.Where != Loading) loaded.Set(RealtimeClient::UserId(pilot.Player), true);
  }
  TellAll(EventCode::UpdateLoadingState, loaded);
}

/// A client has loaded the landscape, and is about to build the units.
void Battle::Load(Seat& seat, Pilot& pilot) {
  // The mode's units are added only when gathering ends.
  if (_phase == Phase::Gathering) throw Error("There is nothing to load yet.");
  if (pilot.Where >= GaveUp) return;
  // Brings every unit's score up to date before the units are described below.
  TellNews();
  // A client that comes from the login has built all of it just now. Any other one was here before, and doesn't tell a
  // second time that its loading page has gone.
  const bool isBack = seat.LeftAt > 0 && !ComesFromLogin(seat);
  pilot.Where = isBack ? Here : Loaded;
  // From here on he isn't missing any more. This time is on the battle's clock, while the LeftAt
  // of the seat is on the server's.
  pilot.LeftAt.reset();
  TellWhoHasLoaded();
  // The order matters: Welcome relies on the client knowing the units already.
  Tell(seat, EventCode::UnitJoinBattlefield, DescribeAll());
  Welcome(seat);
  Tell(seat, EventCode::UpdateBattlefieldInfo, Info());
  Tell(seat, EventCode::SyncTime, _seconds * 1000);
  if (isBack) ShowMissed(seat);
  // Lets somebody who loads after the end hear the result now instead of at the next Step.
  if (_phase == Phase::Over) TellResults();
}
List Battle::DescribeAll() const {
  List records;
  for (const auto& unit : Units) records.push_back(unit->Whole(Clock()));
  return records;
}
/// Whether the player may have left without hearing that the present round began.
bool Battle::HasMissedRound(const Seat& seat) const {
  constexpr int kUnnoticed = 6000;  // milliseconds that a line may be dead before the server notices
  // If the round began at 90,000 and the seat was left at 95,000 after the start, the message may
  // have been lost, as 96,000 is not before 95,000. For one who left at 97,000 it counts as heard.
  // RoundBegan is 0 in the first round, which nobody can miss this way.
  return RoundBegan > 0 && _phaseSince + RoundBegan + kUnnoticed >= seat.LeftAt;
}
/// Units that have died while the player was away, and live again, have to be built anew; after a new round all.
void Battle::ShowMissed(const Seat& seat) const {
  const bool hasMissedRound = HasMissedRound(seat);
  List missed;
  for (const auto& unit : Units) {
    // BornAt is on the battle's clock, so _phaseSince is added to compare it with the seat's time.
    // A unit in its first life has no deaths and needs no rebuilding.
    const bool isMissed = hasMissedRound || (unit->Deaths > 0 && _phaseSince + unit->BornAt >= seat.LeftAt);
    if (unit->IsAlive() && isMissed) missed.push_back(unit->Whole(Clock()));
  }
  if (!missed.empty()) Tell(seat, EventCode::RoundReset, missed);
}

// ---------------------------------------------------------------- what players hear

void Battle::Announce(uint8_t code, const Value& content) {
  for (const auto& [nr, seat] : Seats) {
    if (PilotOf(seat).TakesPart()) Tell(seat, code, content);
  }
}
void Battle::Relay(const Seat& from, uint8_t code, const Value& content) {
  // Unlike Announce, this leaves out the sender, who has done the thing on his own client already,
  // and names him as the origin.
  const Value parameters = Dictionary{{RoomClient::kContentKey, content}};
  for (const auto& [nr, seat] : Seats) {
    if (nr != from.ActorNr && PilotOf(seat).TakesPart()) Server.Tell(seat.Peer, code, parameters, from.ActorNr);
  }
}

Dictionary Battle::Info() const {
  return {{Key::IsInOvertime, InOvertime ? 1 : 0}, {Key::RedScore, 0}, {Key::BlueScore, 0}};
}
void Battle::TellNews() {
  List news;
  for (const auto& unit : Units) {
    // The score is worked out before the changes are collected, so that a new score goes out with
    // them.
    unit->Score = ScoreOf(*unit);
    if (Dictionary changes = unit->Changes(Clock()); changes.Size() > 0) news.push_back(std::move(changes));
  }
  if (!news.empty()) Announce(EventCode::UpdateBattleState, news);
  const Dictionary info = Info();
  // The info is sent when at least one entry differs from what was last told here. EachSecond
  // repeats it regardless.
  const auto isOld = [&](const auto& entry) { return _toldInfo[entry.Key] == entry.Value; };
  if (std::ranges::all_of(info, isOld)) return;
  _toldInfo = info;
  Announce(EventCode::UpdateBattlefieldInfo, info);
}

// ---------------------------------------------------------------- what players tell

bool Battle::Controls(const Seat& seat, const BattleUnit& unit) const {
  // Units with a virtual number are spoken for by the room's master, all others only by the player
  // with the same number.
  return UnitActorNrMgr::IsVirtual(unit.ActorNr) ? Master == seat.ActorNr : unit.ActorNr == seat.ActorNr;
}
BattleUnit& Battle::Controlled(const Seat& seat, const Dictionary& record) const {
  BattleUnit* const unit = FindUnit(record.Get<int>(Key::HashCode));
  // An unknown code is treated like somebody else's unit. Callers can thus use the reference
  // without checking it.
  if (!unit || !Controls(seat, *unit)) throw Error("It speaks for another's unit.");
  return *unit;
}

void Battle::Hear(Seat& from, uint8_t code, const Value& content) {
  Pilot& pilot = PilotOf(from);
  const Dictionary& record = content.Entries();
  // These first three messages are heard in every phase, and from players who don't take part yet,
  // because loading and setting the clock depend on them.
  if (code == EventCode::Ping) return CompareClocks(from, record);
  if (code == EventCode::ChangeSceneState) return Load(from, pilot);
  if (code == EventCode::LoadingSceneUnloaded) {
    // Only the step from Loaded to Here is made, so a message that comes late can't bring back a
    // pilot who is away or has given up.
    if (pilot.Where == Loaded) pilot.Where = Here;
    return;
  }
  if (_phase == Phase::Over || !pilot.TakesPart()) return;  // it was on its way
  switch (code) {
    case EventCode::ApplyDamage:
      return record.Get<DamageSource>(Key::DamageSource) == DamageSource::Terrain ? Crash(from, record)
                                                                                  : Hit(from, record);
    case EventCode::CannonFire:
    case EventCode::MissileFire:
    case EventCode::DecoyFire:
    case EventCode::ReleaseColorSmoke:
      return Fire(from, code, record);
    case EventCode::SetMissileTargetNull:
      return Relay(from, code, content);
    case EventCode::SendCommand:
      return PassCommand(from, record);
    case EventCode::EarlyExit:
      return GiveUp(from, record);
    default:
      // Controlled throws before the mode sees the request, so modes get only units for which the
      // sender may speak.
      HearRequest(from, Controlled(from, record), code);
      return TellNews();
  }
}
void Battle::HearRequest(const Seat&, BattleUnit&, uint8_t) { throw Error("Players don't tell that."); }

void Battle::Fire(const Seat& from, uint8_t code, const Dictionary& record) {
  BattleUnit& unit = Controlled(from, record);
  if (!unit.IsAlive()) return;
  const int weapon = record.Get<int>(Key::WeaponId), fireId = record.Get<int>(Key::FireId);
  if (!unit.Limits.Take(code, unit.Numbers, weapon, UnitActorNrMgr::IsVirtual(unit.ActorNr), Clock() / 1000.0)) return;
  const bool isAtGround = CfgDataUtils::GetWeaponType(weapon) == WeaponType::MissileGr;
  if (code != EventCode::ReleaseColorSmoke) {
    // A reference into the unit's record: each kind of weapon has its own last number, and
    // missiles against ground targets are counted apart from the others.
    int& last = unit.FireIds[code == EventCode::CannonFire  ? Key::CannonFireId
                             : code == EventCode::DecoyFire ? Key::DecoyFireId
                             : isAtGround                   ? Key::MissileGrFireId
                                                            : Key::MissileFireId];
    // Has to come before the update of the last number, or no missile would ever be newer. If the
    // last was 7, number 8 is noted as a missile in flight, while a repeated 7 is not.
    if (code == EventCode::MissileFire && fireId > last) unit.Missiles.emplace(weapon, fireId);
    last = std::max(last, fireId);
  }
  // What the master fires for AI pilots isn't taken from his own stock.
  if (unit.ActorNr == from.ActorNr) NoteUse(from, code, record);
  Relay(from, code, record);
}

/// Notes what the player has used, which he pays for with his stock.
void Battle::NoteUse(const Seat& from, uint8_t code, const Dictionary& record) {
  Pilot& pilot = PilotOf(from);
  const auto use = [](Dictionary& used, int id, int amount) {
    const std::string key = std::to_string(id);
    // The amount comes from the client, so one message can add between 0 and 1000, and never
    // lowers the count.
    used.Set(key, used.GetInt(key) + std::clamp(amount, 0, 1000));
  };
  if (code == EventCode::ReleaseColorSmoke) {
    constexpr int kStarted = 1, kPaused = 2;
    const int what = record.Get<int>(Key::ColorSmokeReleaseResult);
    const float longest = CfgDataCollection::Get<MiscCfgData>()->ColorSmokeSustain;
    const float left = std::clamp(record.Get<float>(Key::CannonLeftTime), 0.f, longest);
    // The client tells how many seconds of smoke are left: 2.5 makes it end 2,500 milliseconds
    // from now. EachSecond counts the smoke time up to this moment.
    pilot.Unit->SmokesUntil = what == kPaused ? 0 : Clock() + static_cast<int>(left * 1000);
    // The comparison gives the amount: a start uses up one, a pause none.
    return use(pilot.SmokesUsed, record.Get<int>(Key::ColorSmokeId), what == kStarted);
  }
  const int amount = code == EventCode::CannonFire ? record.Get<int>(Key::CannonConsumeCount) : 1;
  use(pilot.WeaponsUsed, record.Get<int>(Key::WeaponId), amount);
}

/// Passes a pilot's command to his own side, and to himself.
void Battle::PassCommand(const Seat& from, const Dictionary& record) {
  const BattleUnit& unit = Controlled(from, record);
  Pilot& pilot = PilotOf(from);
  // Commands that follow within a second are dropped without an answer.
  if (Now() < pilot.MayCommandAt) return;
  pilot.MayCommandAt = Now() + 1000;
  for (const auto& [nr, seat] : Seats) {
    const Pilot& mate = PilotOf(seat);
    // Pilots on the Null side have no mates. Without the last condition, all of them would pass
    // for one side.
    const bool isMeant = nr == from.ActorNr || (mate.Side == unit.Camp && mate.Side != Camp::Null);
    if (isMeant && mate.TakesPart()) Tell(seat, EventCode::SendCommand, record);
  }
}

/// A client's clock is set again when it is off by more than the way of a packet takes.
void Battle::CompareClocks(const Seat& from, const Dictionary& answer) const {
  constexpr int64_t kPrecision = 200;
  const int now = static_cast<int>(Now());
  // Both times are cut to 32 bits, and the unsigned subtraction keeps their distance right across
  // the wrap: 2147483647 against -2147483648 gives -1. With a ping of 80, a gap of up to 280 is
  // accepted.
  const int64_t gap = static_cast<int>(static_cast<uint32_t>(answer.Get<int>(Key::ClientTimestamp)) - now);
  if (std::abs(gap) > kPrecision + answer.Get<int>(Key::Ping)) Tell(from, EventCode::FetchTimestamp, now);
}

bool Battle::HearState(Seat& from, int view, StateStream state) {
  // High view numbers belong to the sender's own plane. Lower ones are themselves the number of
  // the pilot that is flown.
  const int actorNr = view >= RoomClient::kViewsOfPlayer ? from.ActorNr : view;
  const auto found = std::ranges::find(Units, actorNr, [](const auto& unit) { return unit->ActorNr; });
  if (_phase != Phase::Running || found == Units.end()) return false;
  BattleUnit& unit = **found;
  // Noted before the checks below, so that packets about a fallen AI pilot also show that the
  // master is still flying.
  if (UnitActorNrMgr::IsVirtual(actorNr)) _lastFlown = Now();
  if (unit.Type != Tarn::UnitType::Plane || !unit.IsAlive()) return true;
  // The packet names the life it belongs to by the number of deaths, cut to a byte. One sent
  // before the last death must not move the reborn plane back.
  if (state.NextByte() != static_cast<uint8_t>(unit.Deaths)) return true;
  const glm::vec3 place = state.NextVector();
  // Read only to get past the second vector, as the flags come after it.
  state.NextVector();
  if (VectorUtils::IsValid(place)) unit.Place = place;
  unit.IsAerobatic = state.NextByte() & static_cast<uint8_t>(SerializeFlyState::Aerobatic);
  return true;
}

// ---------------------------------------------------------------- the clock

int Battle::Clock() const { return _phase == Phase::Running ? static_cast<int>(Now() - _phaseSince) : _endedAt; }
// Overtime lengthens the same clock: 300 seconds and 60 of overtime end at 300,000 first, and at
// 360,000 once InOvertime is set. A sum of 0 or less means no limit.
int Battle::EndsAt() const {
  const int seconds = _settings.Get<int>(Key::GameTime) + (InOvertime ? _settings.Get<int>(Key::OvertimeTime) : 0);
  return seconds > 0 ? seconds * 1000 : std::numeric_limits<int>::max();
}

void Battle::Step() {
  constexpr int kLongestGathering = 5000;
  const int64_t passed = Now() - _phaseSince;
  // Nobody waits for players who are away; but somebody has to be there.
  const bool areReady = HasPlayers() && !IsAnybody(Loading) && !IsAnybody(Loaded);
  // Gathering ends once no pilot is awaited, or after 5 seconds. Loading ends when every player
  // present is ready, or after 30 seconds.
  switch (_phase) {
    case Phase::Gathering:
      if (passed >= kLongestGathering || !IsAnybody(Awaited)) Open();
      return;
    case Phase::Loading:
      if (passed >= kLongestLoading || areReady) StartClock();
      return;
    case Phase::Over:
      return TellResults();
    case Phase::Running:
      break;
  }
  // Comes first, so that IsFought already sees what the mode changes here. The loop below then
  // catches up on whole seconds: at 2,500 with none counted, it runs twice.
  GoOn();
  if (IsFought()) ReturnTheDead();
  while (Clock() / 1000 > _seconds) EachSecond();
  // Asked after the seconds are counted, because EachSecond can take the last lives of a side that
  // nobody comes back to.
  if (IsDecided()) return Finish();
  if (Clock() < EndsAt()) return;
  // Nobody saves a lead by dropping out.
  if (AllLives < kEndless) TakeFromMissing([this](const Pilot& pilot) { return HasMissedLittle(pilot); });
  // Overtime comes once at most, and only if the mode calls the battle even and the settings give
  // it time.
  if (InOvertime || !IsEven() || _settings.Get<int>(Key::OvertimeTime) <= 0) return Finish();
  InOvertime = true;
  Announce(EventCode::EnteringOvertime, 0);
  TellNews();
}

void Battle::StartClock() {
  // The phase changes first, so that Begin finds a clock that runs from 0.
  GoTo(Phase::Running);
  // Without this, the time would still be 0, and WatchMaster would take the master for silent from
  // the first second.
  _lastFlown = Now();
  Announce(EventCode::SyncTime, 0);
  Begin();
  TellNews();
}

void Battle::EachSecond() {
  constexpr int kPingEvery = 5, kLastMinute = 60;
  _seconds++;
  for (const auto& unit : Units) {
    // The fallen must not regain strength, or they would live again without being born.
    if (!unit->IsAlive()) continue;
    unit->AliveTime++;
    if (Clock() <= unit->SmokesUntil) unit->SmokeTime++;
    unit->HP = std::min(unit->HP + unit->Own().ArmorRecoverPerSec, unit->TotalHP);
  }
  TellNews();
  Announce(EventCode::SyncTime, _seconds * 1000);
  Announce(EventCode::UpdateBattlefieldInfo, Info());
  // Clients answer with their own time, which CompareClocks checks.
  if (_seconds % kPingEvery == 0) Announce(EventCode::Ping, static_cast<int>(Now()));
  if (!InOvertime && EndsAt() / 1000 - _seconds == kLastMinute) Announce(EventCode::BroadcastInfo, "1:00");
  WatchMaster();
  // Nobody has to fly alone against a side that won't come back.
  if (AllLives < kEndless && HasPlayers()) TakeFromMissing([this](const Pilot& pilot) { return MayCome(pilot); });
}

/// If the master's client doesn't fly the AI pilots, another player's has to.
void Battle::WatchMaster() {
  constexpr int kPatience = 3000;
  const auto needsMaster = [](const auto& unit) { return UnitActorNrMgr::IsVirtual(unit->ActorNr) && unit->IsAlive(); };
  // With no AI pilot alive, silence means nothing, so the patience starts afresh.
  if (std::ranges::none_of(Units, needsMaster)) _lastFlown = Now();
  if (Now() - _lastFlown < kPatience) return;
  const auto next = std::ranges::find_if(
      Pilots, [this](const Pilot& pilot) { return pilot.IsReal && pilot.TakesPart() && pilot.ActorNr != Master; });
  // If nobody else can take over, the master stays, and the search is repeated at the next second.
  if (next == Pilots.end()) return;
  // AcceptsMaster lets only this player take over. Resetting the time below gives him 3 seconds to
  // begin before another choice is made.
  _nextMaster = next->ActorNr;
  _lastFlown = Now();
  Announce(EventCode::ChangeMasterClient, _nextMaster);
}
