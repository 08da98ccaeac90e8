/*
 * Plays whole battles on a room server, with guests who send what real clients would send and read
 * what comes back. Begin writes the match, opens the room and leads the players in; Load then
 * takes the list of units, and the helpers name a plane by its place in that list. Shoot and Crash
 * only report events, so the server decides what they do, and the tests read the outcome with See,
 * with Result or from the saved player. Reading takes news away, so the order of reads matters as
 * much as the waits between them.
 */
#include "battle/flow/BattleFlag.h"
#include "battle/units/DamageSource.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "config/modes/GameMode.h"
#include "config/places/TerrainName.h"
#include "engine/asset/Json.h"
#include "engine/type/Type.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/group/GroupEventCode.h"
#include "net/realtime/group/ParameterKey.h"
#include "tests/net/RoomTable.h"

using Key = CloudMsgKey;
using Realtime::EventCode, Realtime::GroupEventCode;

namespace {

/// A battle, and what one of its players sees. He flies all that nobody else does.
struct BattleTable : RoomTable {
  // Side 2 is Blue and side 1 is Red; the modes in which each flies for himself use 0. The players
  // have to sit down before the room opens, because the match names them by their numbers. An
  // absent player stands in the match like the others, but doesn't enter, and the battle then gets
  // 5.1 seconds instead of 0.1 before the rest load.
  void Begin(GameMode mode, std::vector<std::pair<const char*, uint8_t>> players, int seconds = 60, int overtime = 20,
             bool load = true) {
    Match match{.Room = "battle",
                .Settings = {{Key::GameMode, static_cast<int>(mode)},
                             {Key::Terrain, static_cast<uint8_t>(TerrainName::HD)},
                             {Key::GameTime, seconds},
                             {Key::OvertimeTime, overtime}}};
    for (const auto& [name, side] : players) {
      Dictionary record{
          {Key::PlaneIds, List{101, 101, 101}}, {Key::CoatIds, List{10101, 10101, 10101}}, {Key::MissileId, 13}};
      match.Members.push_back({Sit(name).Player, side, record});
    }
    Server.Open(BeginBattle(Server, match));
    for (const auto& guest : Guests) {
      if (guest->Player != Absent) guest->Enter(EnterRoom::Join, "battle");
    }
    Wait(Absent == 0 ? 0.1 : 5.1);
    if (!load) return;
    for (const auto& guest : Guests) {
      if (guest->Player != Absent) Load(*guest);
    }
    Wait(0.1);
  }
  // Takes the steps of a client that changes to the battle's scene: it announces the change, reads
  // the units and reports that the loading page is gone. Units is replaced each time, though the
  // tests use it for all guests, so they rely on the same order for everyone.
  void Load(Guest& guest) {
    guest.Raise(EventCode::ChangeSceneState, true);
    Units = guest.Content(EventCode::UnitJoinBattlefield).Items();
    guest.Raise(EventCode::LoadingSceneUnloaded, uint8_t{1});
  }

  /// The unit in this place of the list. Blue comes first.
  int Unit(size_t index) const { return Units.at(index)[Key::HashCode].As<int>(); }
  /// All that one player has heard of a unit since he last looked.
  Dictionary See(Guest& guest, size_t index) {
    Dictionary seen;
    // Empties the whole queue, so news of other units is lost with it. Who wants to hear of two
    // units has to look at them with fresh news in between. Later records overwrite earlier ones
    // key by key, and an empty result means that nothing was said of this unit.
    for (Value news; !(news = guest.Content(EventCode::UpdateBattleState)).IsNone();) {
      for (const Value& record : news.Items()) {
        if (record[Key::HashCode].As<int>() != Unit(index)) continue;
        for (const auto& [key, value] : record.Entries()) seen.Set(key, value);
      }
    }
    return seen;
  }
  // Without a fireId a new missile is fired and its hit reported. With one, only the hit is
  // reported, which lets a test repeat a hit or invent one. The default damage is far more than a
  // plane has, so the server has to bring it down to what the weapon can do.
  void Shoot(Guest& guest, size_t attacker, size_t victim, float damage = 1e9f, int fireId = 0) {
    const int weapon = Units.at(attacker)[Key::MissileProperty].As<Ref<Tarn::MissileProperty>>()->Id;
    const int id = fireId ? fireId : ++Fired;
    if (!fireId)
      guest.Raise(EventCode::MissileFire,
                  Dictionary{{Key::HashCode, Unit(attacker)}, {Key::WeaponId, weapon}, {Key::FireId, id}});
    guest.Raise(EventCode::ApplyDamage, Dictionary{{Key::HashCode, Unit(victim)},
                                                   {Key::AttackerHashCode, Unit(attacker)},
                                                   {Key::DamageSource, static_cast<uint8_t>(DamageSource::Missile)},
                                                   {Key::WeaponId, weapon},
                                                   {Key::FireId, id},
                                                   {Key::X2Damage, CriticalFactor},
                                                   {Key::Damage, damage}});
  }
  /// Until it falls.
  void ShootDown(Guest& guest, size_t attacker, size_t victim) {
    // Sixty shots are the limit, so a plane that can't be hit ends the loop after about two
    // minutes of battle time instead of hanging the test.
    for (int i = 0; i < 60; i++) {
      Shoot(guest, attacker, victim);
      // No news counts as 1 HP, that is as still flying. The news of the fall is used up here, so
      // a later See doesn't find it again.
      if (See(guest, victim).Get<float>(Key::HP, 1) <= 0) return;
      Wait(2.1);  // the next missile has to be loaded
    }
  }
  // A crash has no attacker, hence the 0. The count of deaths tells which life has ended: 0 for
  // the first plane, 1 for the second. Now is in milliseconds, so secondsAgo = 1 dates the crash
  // 1000 earlier. The server's answer repeats the UniqueIndex 7, by which the tests know it.
  void Crash(Guest& guest, size_t unit, int death, int64_t secondsAgo = 0) {
    guest.Raise(EventCode::ApplyDamage, Dictionary{{Key::HashCode, Unit(unit)},
                                                   {Key::AttackerHashCode, 0},
                                                   {Key::DamageSource, static_cast<uint8_t>(DamageSource::Terrain)},
                                                   {Key::Damage, 1e9f},
                                                   {Key::DieCount, death},
                                                   {Key::ClientTimestamp, static_cast<int>(Now - secondsAgo * 1000)},
                                                   {Key::UniqueIndex, 7}});
  }
  // None as long as no GameOver has come, which the tests use to show that a battle is still going
  // on. A second call needs a second GameOver.
  static Value Result(Guest& guest) { return Json::Parse(guest.Content(EventCode::GameOver).Text()); }
  // Read from the saved player, not from what his client was told, so it shows when the reward is
  // really booked.
  int64_t Gold(const char* name) { return ThisWorld.Find(name).Keys.GetLong("Gold"); }
  /// Up to 100.
  int Reputation(const char* name) {
    return Json::Parse(ThisWorld.Find(name).Keys["Reputation"].Text())["value"].To(0);
  }

  // As the last Load brought them. Later hits don't change it, so HP and missile counts in it stay
  // those of that moment.
  List Units;
  // The last fire id given out. All guests draw from it, so no two shots share an id by accident,
  // and where one plane alone has fired it is also the number of its missiles.
  int Fired = 0;
  float CriticalFactor = 1;  // of the next missiles
  int Absent = 0;            // a player who never comes
};

}  // namespace

TEST_CASE_FIXTURE(BattleTable, "a duel against a hired pilot is fought, won and paid") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}});
  Guest& eve = *Guests[0];
  REQUIRE(Units.size() == 2);
  CHECK(Units[0][Key::ActorNr].As<int>() == 1);
  // The seat that no player takes goes to a hired pilot. Their actor numbers begin at 501, far
  // from those of the players, which begin at 1.
  CHECK(Units[1][Key::ActorNr].As<int>() == 501);
  CHECK(Units[1][Key::AIId].As<int>() > 20000);

  // A hit counts once, no matter how many clients tell of it, and does no more than the weapon can.
  CriticalFactor = 1.5f;
  // This is fire id 1. It claims 1e9 damage, yet the checks below want the plane hurt and still
  // alive.
  Shoot(eve, 0, 1);
  CriticalFactor = 1;
  const float left = See(eve, 1).Get<float>(Key::HP), full = Units[1][Key::TotalHP].As<float>();
  CHECK(left > 0);
  CHECK(left < full);
  // Reports id 1 once more. It has counted, so together with the invented id 99 it must leave no
  // news at all of the plane.
  Shoot(eve, 0, 1, 1e9f, 1);
  Shoot(eve, 0, 1, 5, 99);  // nobody has fired it
  CHECK(See(eve, 1).Size() == 0);

  const int64_t gold = Gold("Eve");
  const int medals = ThisWorld.Find("Eve").Keys.GetInt("SeasonVSPoint");
  ShootDown(eve, 0, 1);
  Wait(4.9);
  // ShootDown has already read the fall, so silence gives the default 0 here. A new plane comes
  // after five seconds: there is none at 4.9, and there is one at 5.2.
  CHECK(See(eve, 1).Get<float>(Key::HP, 0) == 0);
  Wait(0.3);
  const Dictionary born = See(eve, 1);
  CHECK(born.Get<float>(Key::HP) > 0);
  CHECK(born.Get<int>(Key::LifeCount) == 2);
  CHECK(born.Has(Key::UnitProperty));

  Crash(eve, 0, 0);
  CHECK(eve.Content(EventCode::EventResponse)[Key::UniqueIndex].As<int>() == 7);
  // The same death is told twice, as a client does that missed the answer. Both reports are
  // answered, but only one life is lost: LifeCount is 2 afterwards, and Red ends with one point.
  Crash(eve, 0, 0);  // it has not heard the answer
  CHECK(eve.Content(EventCode::EventResponse)[Key::UniqueIndex].As<int>() == 7);
  Wait(5.1);
  const Dictionary again = See(eve, 0);
  CHECK(again.Get<int>(Key::LifeCount) == 2);
  const auto missiles = [](const Value& unit) {
    return unit[Key::MissileProperty].As<Ref<Tarn::MissileProperty>>()->Count;
  };
  // A new plane doesn't come with full racks: what the earlier one has fired stays fired. The
  // repeated id 1 and the invented 99 don't raise Fired, so they don't count here.
  CHECK(missiles(again) == missiles(Units[0]) - Fired);

  ShootDown(eve, 0, 1);
  Wait(5.1);
  ShootDown(eve, 0, 1);
  Wait(0.1);
  // Eve's third kill ends the duel long before its 60 seconds are over. Her own crash gave Red its
  // point, hence 3 to 1.
  const Value result = Result(eve);
  CHECK(result["battle"]["Blue"].To(0) == 3);
  CHECK(result["battle"]["Red"].To(0) == 1);
  CHECK(result["events"].Size() == 3);
  CHECK(Gold("Eve") > gold);
  CHECK(ThisWorld.Find("Eve").Keys.GetInt("SeasonVSPoint") > medals);
  // Only the first shot went out with a factor of 1.5; all later ones carried 1 and are no
  // critical hits.
  CHECK(Json::Parse(ThisWorld.Find("Eve").Keys["GameEtc"].Text())["CritCount"].To(0) == 1);
  CHECK(Json::Parse(ThisWorld.Find("Eve").Keys["NewbieRecord"].Text())["cache"]["204901"].To(0) == 1);

  // She was the last guest, so the room has to close behind her.
  Server.Forget(eve.Peer);
  Wait(0.1);
  CHECK_FALSE(Server.FindRoom("battle"));
}

TEST_CASE_FIXTURE(BattleTable,
                  "missiles and flares count no faster than they are loaded, and as long as there are any") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}}, 600);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  // Fires 40 times every tenth of a second, each time with a new id, and counts how many of these
  // Bob hears. In 20 seconds that is about 8000 attempts, so what gets through shows the server's
  // limit and not the client's pace.
  const auto seen = [&](uint8_t code, uint8_t weapon, double seconds) {
    const int id = Units[0][weapon].As<Ref<Object>>().As<Tarn::MissileProperty>()
                       ? Units[0][weapon].As<Ref<Tarn::MissileProperty>>()->Id
                       : Units[0][weapon].As<Ref<Tarn::DecoyProperty>>()->Id;
    int count = 0;
    for (const double end = static_cast<double>(Now) + seconds * 1000; static_cast<double>(Now) < end; Wait(0.1)) {
      for (int i = 0; i < 40; i++)
        eve.Raise(code, Dictionary{{Key::HashCode, Unit(0)}, {Key::WeaponId, id}, {Key::FireId, ++Fired}});
      while (!bob.Event(code).IsNone()) count++;
    }
    return count;
  };
  const int missiles = seen(EventCode::MissileFire, Key::MissileProperty, 20);
  CHECK(missiles >= 10);
  CHECK(missiles <= 15);
  CHECK(seen(EventCode::DecoyFire, Key::DecoyProperty, 20) < 12);
  // The shots of the first round are added to those of two more minutes. That is time enough to
  // empty the stock, so the sum is the whole stock of 30 and not a matter of loading time.
  CHECK(missiles + seen(EventCode::MissileFire, Key::MissileProperty, 120) == 30);  // he has no more
  // These missiles have a stock of their own, so they still fly after the others have run out.
  CHECK(seen(EventCode::MissileFire, Key::FreeMissileProperty, 20) >= 10);
}

TEST_CASE_FIXTURE(BattleTable, "nobody disarms a missile by telling of a hit that it hasn't made") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}});
  Guest &eve = *Guests[0], &bob = *Guests[1];
  // Gives the HP that unit 1 has lost, whichever victim is named. Old news is read away first, and
  // silence counts as full HP, so the result is 0 if the hit was ignored. The id stays 7, as all
  // three reports are about one missile.
  const auto tellHit = [&](Guest& teller, size_t victim, float damage) {
    See(eve, 1);
    Shoot(teller, 0, victim, damage, 7);
    return Units[1][Key::TotalHP].As<float>() - See(eve, 1).Get<float>(Key::HP, Units[1][Key::TotalHP].As<float>());
  };
  const auto missile = Units[0][Key::MissileProperty].As<Ref<Tarn::MissileProperty>>();
  eve.Raise(EventCode::MissileFire,
            Dictionary{{Key::HashCode, Unit(0)}, {Key::WeaponId, missile->Id}, {Key::FireId, 7}});
  CHECK(tellHit(bob, 0, 1) == 0);  // Eve has fired it herself
  // The false report before this one must not have used up the missile. Bob admits only 0.01 for
  // his own plane, but it loses the full damage of the weapon.
  CHECK(tellHit(bob, 1, 0.01f) == doctest::Approx(missile->Damage));
  CHECK(tellHit(eve, 1, missile->Damage) == 0);  // this missile has counted already
}

TEST_CASE_FIXTURE(BattleTable, "each mode ends by its own rules") {
  struct Case {
    GameMode Mode;
    size_t Seats;
    int Kills;        // of the first seat
    double Seconds;   // until it is over
    const char* Own;  // how the report calls his side; empty: by his rank
    int Outcome;
  };
  // All cases share one fixture and one room name, so each has to close its room and clear the
  // guests before the next begins.
  for (const Case& c : {
           Case{GameMode::REALTIME_VER_2V2, 4, 0, 80, "Blue", 0},  // even, so it lasts longer
           Case{GameMode::REALTIME_VER_2V2, 4, 1, 60, "Blue", 1},
           Case{GameMode::REALTIME_ACT_TSC, 8, 4, 0, "Blue", 4},
           Case{GameMode::REALTIME_ACT_SC, 8, 7, 0, "", 1},
           Case{GameMode::REALTIME_ACT_MELEE, 8, 3, 60, "", 1},
           Case{GameMode::REALTIME_FREE_FLIGHT, 1, 0, 60, "none", 0},
       }) {
    CAPTURE(EnumName(c.Mode));
    // Where each flies for himself, the report is keyed by the plane's hash code and not by a
    // side, and the expected outcome is a rank.
    const bool isAlone = c.Own[0] == '\0';
    Begin(c.Mode, {{"Eve", isAlone ? 0 : 2}});
    Guest& eve = *Guests[0];
    REQUIRE(Units.size() == c.Seats);
    // The length of a battle must not hang on the calendar, which may be set while it runs. Each
    // case wraps the calendar of the one before, so the hours add up.
    ThisWorld.Now = [calendar = ThisWorld.Now] { return calendar() - 3'600'000; };  // it is put back by an hour
    // The first enemy. Blue fills the front half of the list, so with 4 seats Red begins at 2 and
    // with 8 at 4. Where everyone is an enemy, it is the plane right behind Eve's.
    const size_t first = isAlone || c.Seats < 2 ? 1 : c.Seats / 2;
    const int64_t start = Now;
    for (int i = 0; i < c.Kills; i++) ShootDown(eve, 0, first + i);
    if (c.Seconds > 0) {
      // The kills have taken time already, so that is subtracted. After 10 seconds of shooting in
      // a battle of 60 it waits 49 more, to stand one second before the end; the 1.5 seconds below
      // then lead past it. Cases with 0 seconds have to end with the last kill.
      Wait(c.Seconds - 1 - static_cast<double>(Now - start) / 1000);
      CHECK(Result(eve).IsNone());
    }
    Wait(1.5);
    const Value result = Result(eve);
    REQUIRE(!result.IsNone());
    const std::string key = isAlone ? std::to_string(Unit(0)) : c.Own;
    CHECK(result["battle"][key].To(0) == c.Outcome);
    Server.Forget(eve.Peer);
    Wait(0.1);
    Guests.clear();
  }
}

TEST_CASE_FIXTURE(BattleTable, "a base that has lost both buildings stands again in the next round") {
  Begin(GameMode::REALTIME_ACT_BDB, {{"Eve", 2}}, 300);
  Guest& eve = *Guests[0];
  // Eight planes, followed by the 14 buildings of both bases. Buildings belong to no player and
  // have the actor number -1.
  REQUIRE(Units.size() == 8 + 14);
  // Finds a unit by its position flag. The place in the list has to be looked up, because it
  // doesn't follow from the flag.
  const auto at = [this](int position) {
    const auto found =
        std::ranges::find_if(Units, [=](const Value& unit) { return unit[Key::UnitFlag].To(0) == position; });
    return static_cast<size_t>(found - Units.begin());
  };
  CHECK(Units[at(11)][Key::ActorNr].As<int>() == -1);
  CHECK(Units[at(13)][Key::CannonProperty].Kind() == ValueKind::Object);
  CHECK(eve.Content(EventCode::NextRound).As<int>() == 1);
  // Unit 1 is a hired pilot on Eve's side, and her client, as the master's, reports for him.
  ShootDown(eve, 1, at(11));
  // Six seconds are more than the five after which a plane would be back.
  Wait(6);
  CHECK(!See(eve, at(11)).Has(Key::UnitProperty));  // it stays down
  ShootDown(eve, 1, at(12));
  // With 11 and 12 down the round is decided, so this hit must change nothing. Its fire id is
  // remembered in Fired and used again below.
  Shoot(eve, 0, at(13));  // too late
  CHECK(See(eve, at(13)).Size() == 0);
  // The pause between rounds lasts four seconds: nothing is heard after 3.9, and round 2 is there
  // after 4.1.
  Wait(3.9);
  CHECK(eve.Content(EventCode::NextRound).IsNone());
  Wait(0.2);
  CHECK(eve.Content(EventCode::NextRound).As<int>() == 2);
  const Value again = eve.Content(EventCode::RoundReset);
  CHECK(again.Size() == Units.size());
  CHECK(std::ranges::all_of(again.Items(), [](const Value& unit) { return unit[Key::HP].As<float>() > 0; }));
  // It was fired in the round before, so its id is no longer good for a hit in this one.
  Shoot(eve, 0, at(13), 1e9f, Fired);  // the missile that came too late
  CHECK(!See(eve, at(13)).Has(Key::HP));
  for (int round = 0; round < 2; round++) {
    for (const int building : {11, 12}) ShootDown(eve, 1, at(building));
    Wait(5);
  }
  // Two buildings in each of three rounds make six points.
  CHECK(Result(eve)["battle"]["Blue"].To(0) == 6);
}

TEST_CASE_FIXTURE(BattleTable, "a crash in the last round, of which the server hears in the next, ends no new plane") {
  Begin(GameMode::REALTIME_ACT_BDB, {{"Eve", 2}}, 300);
  for (const int position : {11, 12}) {
    const auto is = [=](const Value& unit) { return unit[Key::UnitFlag].To(0) == position; };
    ShootDown(*Guests[0], 1, std::ranges::find_if(Units, is) - Units.begin());
  }
  // Her line breaks before she hears of the next round, and her plane crashes. The server notices that later.
  Wait(7);
  Server.Forget(Guests[0]->Peer);
  Guest& eve = Sit("Eve");
  eve.Enter(EnterRoom::Return, "battle");
  Load(eve);
  CHECK(eve.Content(EventCode::RoundReset).Size() == Units.size());  // so her client builds the plane again
  // Dated one second before she heard of the new round, so it belongs to the old plane. The server
  // answers, which stops her client from repeating it, but leaves the new plane alone. The same
  // report with the present time, further down, does end it.
  Crash(eve, 0, 0, 1);
  CHECK(eve.Content(EventCode::EventResponse)[Key::UniqueIndex].As<int>() == 7);
  CHECK(!See(eve, 0).Has(Key::HP));
  Wait(1.1);
  Crash(eve, 0, 0);
  CHECK(See(eve, 0).Get<float>(Key::HP, 1) == 0);
}

TEST_CASE_FIXTURE(BattleTable, "a flag is taken, lost, brought back, and brings a point at home") {
  Begin(GameMode::REALTIME_ACT_CFB, {{"Eve", 2}, {"Bob", 1}}, 200);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  const auto flags = eve.Content(EventCode::UpdateBattleFlag).As<std::vector<Ref<BattleFlag>>>();
  const glm::vec3 red = flags.at(0)->position, blue = flags.at(1)->position;
  const size_t own = 0, other = 4;  // Eve's plane, and Bob's
  std::map<size_t, uint8_t> deaths;
  // Puts a plane at a place by sending its state. The fields go out in the order in which they are
  // read: count of deaths, position, a second vector and a last byte. The count has to be raised
  // after a crash, as the state would otherwise speak of the life before.
  const auto fly = [&](Guest& guest, size_t plane, glm::vec3 to) {
    StateStream state;
    state.Send(deaths[plane]);
    state.Send(to);
    state.Send(glm::vec3(0));
    state.Send(uint8_t{0});
    guest.Send(RoomPacket::States,
               {0, 0, Units[plane][Key::ActorNr].As<int>() * RoomClient::kViewsOfPlayer + 1, state.Written()});
  };
  // A request that is granted comes back to the one who made it; a refused one brings nothing.
  const auto ask = [&](Guest& guest, size_t plane, uint8_t code) {
    guest.Raise(code, Dictionary{{Key::HashCode, Unit(plane)}});
    return !eve.Event(code).IsNone();
  };
  CHECK_FALSE(ask(eve, own, EventCode::CaptureFlag));  // too far away
  fly(eve, own, red);
  CHECK(ask(eve, own, EventCode::CaptureFlag));
  // She has the flag but is still at the red base, and the point is given at home.
  CHECK_FALSE(ask(eve, own, EventCode::CompletedCaptureFlag));

  // The carrier's crash drops the flag where she was, at the red base, so Bob flies there to bring
  // it back.
  Crash(eve, own, 0);
  CHECK(!eve.Event(EventCode::LossFlag).IsNone());
  fly(bob, other, red);
  CHECK(ask(bob, other, EventCode::ReturnFlag));
  // Eve needs her new plane before she can try again, and from then on her states have to name one
  // death.
  Wait(5.1);
  deaths[own] = 1;
  fly(eve, own, red);
  CHECK(ask(eve, own, EventCode::CaptureFlag));
  fly(eve, own, blue);
  CHECK(ask(eve, own, EventCode::CompletedCaptureFlag));
  CHECK(eve.Content(EventCode::UpdateBattlefieldInfo)[Key::BlueScore].As<int>() == 1);
}

TEST_CASE_FIXTURE(BattleTable, "whatever a player sends, the others fight on") {
  Begin(GameMode::REALTIME_ACT_CFB, {{"Eve", 2}, {"Bob", 1}}, 120);
  Guest& eve = *Guests[0];
  // A fixed seed, so a failure comes again with the same packets.
  std::mt19937 random(1);
  // Mixes values of the right kind with wrong ones: hash codes of real units, numbers in several
  // kinds, text, a place far outside the world, a list and a whole unit record.
  const auto any = [&]() -> Value {
    const auto number = static_cast<int>(random());
    switch (random() % 8) {
      case 0:
        return Unit(random() % Units.size());
      case 1:
        return static_cast<uint8_t>(number);
      case 2:
        return static_cast<float>(number);
      case 3:
        return "text";
      case 4:
        return glm::vec3(1e30f);
      case 5:
        return List{number};
      case 6:
        return Units.at(random() % Units.size());
      default:
        return number;
    }
  };
  const uint8_t keys[] = {Key::HashCode, Key::AttackerHashCode, Key::WeaponId, Key::FireId,  Key::Damage,
                          Key::DieCount, Key::DamageSource,     Key::Position, Key::X2Damage};
  Guest* bob = Guests[1].get();
  for (int connection = 0; connection < 40; connection++) {
    for (int i = 0; i < 400 && !bob->Closed; i++) {
      Dictionary record;
      for (const uint8_t key : keys) {
        if (random() % 4) record.Set(key, any());
      }
      // Half of the records name his own plane. Others are easily refused because he may not speak
      // for that unit, and the code behind that check would hardly be reached.
      if (random() % 2) record.Set(Key::HashCode, Unit(4));  // his own
      const auto code = static_cast<uint8_t>(random() % 179);
      // EarlyExit is left out, since by that he would give up the battle and couldn't come back
      // for the next connection.
      if (code != EventCode::EarlyExit) bob->Raise(code, random() % 9 ? Value(record) : any());
    }
    CHECK(bob->Closed);  // he has sent too much that makes no sense, and comes again
    Wait(1);
    // Each return is a new guest, so the pointer has to move on; the old one is closed. Forty
    // returns with a second each stay well within the 120 seconds.
    bob = &Sit("Bob");
    bob->Enter(EnterRoom::Return, "battle");
    Load(*bob);
  }
  CHECK(eve.Content(EventCode::GameOver).IsNone());
  // Drops all that has piled up, so that the HP seen below can only come from her own shot.
  eve.Heard.clear();
  Shoot(eve, 0, 5);
  CHECK(See(eve, 5).Has(Key::HP));
}

TEST_CASE_FIXTURE(BattleTable, "who can't be paid keeps nobody else from his reward") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}}, 30, 0);
  ThisWorld.Find("Eve").Keys.Set("Gold", -1'000'000);  // a debt is refused
  const int64_t gold = Gold("Bob");
  // Each shoots the other down once, so it is even, and without overtime it ends after the 30
  // seconds. Bob has to wait for his new plane before he can shoot.
  ShootDown(*Guests[0], 0, 1);
  Wait(5.1);
  ShootDown(*Guests[1], 1, 0);
  Wait(30);
  CHECK(Gold("Eve") == -1'000'000);
  CHECK(Gold("Bob") > gold);
}

TEST_CASE_FIXTURE(BattleTable, "a battle of eight takes less than 20 KB a second for each of them") {
  Begin(GameMode::REALTIME_VER_4V4, {{"Eve", 2}, {"Bob", 1}}, 120);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  size_t bytes = 0;
  // Counts what goes to Eve and passes each packet on as before, so the battle itself doesn't
  // notice.
  Server.Send = [&, send = Server.Send](RoomServer::Peer to, const std::string& packet, bool reliable) {
    bytes += to == eve.Peer ? packet.size() : 0;
    send(to, packet, reliable);
  };
  StateStream state;
  state.Send(uint8_t{0});
  state.Send(glm::vec3(500));
  state.Send(glm::vec3(30));
  state.Send(uint8_t{0});
  // Bob becomes the master so that he may send the states of the six hired pilots along with his
  // own. Eve sends nothing and only receives.
  Server.FindRoom("battle")->SetMaster(2);
  constexpr int kSeconds = 10, kStates = 10, kHits = 20;  // a second
  for (int tick = 0; tick < kSeconds * kStates; tick++) {
    List states{0, 0, 20001, state.Written()};
    for (int actor = 501; actor <= 506; actor++) states.insert(states.end(), {actor, state.Written()});
    bob.Send(RoomPacket::States, states);
    // 20 hits in 10 ticks are two for each tick, on units 0 and 1. The damage is tiny, so that
    // both planes last.
    for (int i = 0; i < kHits / kStates; i++) Shoot(bob, 4, i, 0.1f);
    Wait(1.0 / kStates);
  }
  // Over ten seconds that allows her fewer than 200,000 bytes in all.
  CHECK(bytes / kSeconds < 20'000);
}

TEST_CASE_FIXTURE(BattleTable, "a battle begins without those who drop out while it loads") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}}, 60, 20, false);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  Load(eve);
  Wait(5);
  // The clock was announced once, at 0, and then stands still, because Bob hasn't loaded.
  CHECK(eve.Content(EventCode::SyncTime).As<int>() == 0);
  CHECK(eve.Content(EventCode::SyncTime).IsNone());
  Server.Forget(bob.Peer);
  CHECK(eve.Content(EventCode::UpdateLoadingState).Size() == 2);  // nobody waits for him
  // Empty on purpose: each subcase runs the test again from its start, and this one goes on
  // without Bob.
  SUBCASE("and aren't back yet") {}
  SUBCASE("and whose loading page is gone when they return") {
    Guest& again = Sit("Bob");
    again.Enter(EnterRoom::Return, "battle");
    // He begins to load but never reports that his loading page is gone, and the battle has to
    // start all the same.
    again.Raise(EventCode::ChangeSceneState, true);
  }
  Wait(1.1);
  // Skips the first announcement after the start. The next one says 1000, which is one second in
  // milliseconds.
  eve.Content(EventCode::SyncTime);
  CHECK(eve.Content(EventCode::SyncTime).To(0) == 1000);
}

TEST_CASE_FIXTURE(BattleTable, "who drops out before the end saves no lead, and can still hear how it was") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}}, 10);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  // Bob leads by one when he leaves. With nobody left on his side Eve is still given the full 3
  // points, and he keeps his 1.
  ShootDown(bob, 1, 0);
  Server.Forget(bob.Peer);
  Wait(11);
  const Value result = Result(eve);
  CHECK(result["battle"]["Blue"].To(0) == 3);
  CHECK(result["battle"]["Red"].To(0) == 1);
  Server.Forget(eve.Peer);
  Wait(0.1);
  Guest& again = Sit("Bob");
  // The room outlives Eve, because Bob hasn't heard the result yet. He gets his old number 2, and
  // once he has heard it and gone, the room closes.
  REQUIRE(again.Enter(EnterRoom::Return, "battle") == 2);
  Load(again);
  CHECK(Result(again)["battle"]["Blue"].To(0) == 3);
  Server.Forget(again.Peer);
  Wait(0.1);
  CHECK_FALSE(Server.FindRoom("battle"));
}

TEST_CASE_FIXTURE(BattleTable, "who has lost his last plane may go, and who never came has lost nothing") {
  Begin(GameMode::REALTIME_VER_2V2, {{"Eve", 2}, {"Bob", 1}}, 30, 0, false);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  Load(eve);
  Load(bob);
  Wait(0.1);
  // Three crashes use up all of her planes. The deaths are counted 0, 1, 2, and each wait is long
  // enough for the next plane to come.
  for (int death = 0; death < 3; death++) {
    Crash(eve, 0, death);
    Wait(5.1);
  }
  constexpr int before = 80;
  // Set below the limit of 100, so that the gain of 2 can show.
  ThisWorld.Find("Eve").Keys.Set("Reputation", Json::Write(Dictionary{{"time", Now / 1000}, {"value", before}}));
  Server.Forget(eve.Peer);
  Wait(20);
  CHECK(Result(bob)["players"][std::to_string(Unit(0))]["ee"].To(0) == 1);
  // Her client adds what it hears to what she has at her login. So that comes with her return, and only once.
  Guest& again = Sit("Eve");
  CHECK(Reputation("Eve") == before);
  again.Enter(EnterRoom::Return, "battle", {}, {{"CurrentScene", "Level1"}});
  Load(again);
  CHECK(Result(again)["players"][std::to_string(Unit(0))]["_rp"].To(0) == 2);
  CHECK(Reputation("Eve") == before + 2);
  Server.Forget(again.Peer);
  Wait(0.1);
  // She has been given her result, so there is nothing left to return to.
  CHECK(Sit("Eve").Enter(EnterRoom::Return, "battle") < 0);
}

TEST_CASE_FIXTURE(BattleTable, "nobody flies alone against who won't come") {
  struct Case {
    bool Came;       // the opponent, who then drops out
    int Reputation;  // that it costs him
  };
  for (const Case& c : {Case{true, -10}, {false, 0}}) {
    CAPTURE(c.Came);
    Guests.clear();
    // Absent is set before Begin, which would otherwise let him enter. When he never came, his
    // guest still has a line, which is closed below as in the other case.
    Absent = c.Came ? 0 : ThisWorld.Find("Bob").Number;
    Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}}, 300);
    Guest& eve = *Guests[0];
    constexpr int kMedals = 500;
    ThisWorld.Find("Bob").Keys.Set("VSPoint", kMedals);
    const int before = Reputation("Bob");
    Server.Forget(Guests[1]->Peer);
    // The battle goes on for at least 40 seconds without an opponent, in case he returns, and is
    // given to Eve within 55 instead of 300.
    Wait(40);
    CHECK(Result(eve).IsNone());
    Wait(15);
    CHECK(Result(eve)["battle"]["Blue"].To(0) == 3);
    Server.Forget(eve.Peer);
    // What it costs Bob is booked only after he has had time to come back, so the check waits
    // another minute.
    Wait(61);
    CHECK(Reputation("Bob") == before + c.Reputation);
    CHECK((ThisWorld.Find("Bob").Keys.GetInt("VSPoint") < kMedals) == c.Came);
  }
}

TEST_CASE_FIXTURE(BattleTable, "who was away when his battle was found is soon led there") {
  // He sits down once before the battle, only to learn his number, and is not led in by Begin.
  Absent = Sit("Bob").Player;
  Begin(GameMode::REALTIME_VER_2V2, {{"Eve", 2}, {"Bob", 2}}, 300);
  // Looks at the list of groups as an idle client does. The answer is the name of the room that
  // waits for him, or empty text if there is none.
  const auto search = [&](Guest& guest) {
    guest.Raise(GroupEventCode::SubscribeGroupList, Dictionary{{ParameterKey::Subscribe, true}});
    return guest.Event(GroupEventCode::StartGame)[ParameterKey::RoomName].Text();
  };
  Guest& bob = Sit("Bob");
  Wait(30);
  CHECK(search(bob) == "battle");
  SUBCASE("until he is there") {
    CHECK(bob.Enter(EnterRoom::JoinOrCreate, "battle") == 2);
    CHECK(search(bob).empty());
    Server.Forget(bob.Peer);  // before he has heard that he is in
    CHECK(search(Sit("Bob")) == "battle");
  }
  SUBCASE("unless too much of it is over") {
    // The battle was still offered after about 35 seconds, but no longer after about 55.
    Wait(20);
    CHECK(search(bob).empty());
  }
}

TEST_CASE_FIXTURE(BattleTable, "a line that is gone for the last seconds takes nothing from the player") {
  Begin(GameMode::REALTIME_VER_1V1, {{"Eve", 2}, {"Bob", 1}}, 60, 0);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  ShootDown(eve, 0, 1);
  Wait(50);
  const int64_t gold = Gold("Eve");
  const int reputation = Reputation("Eve");
  SUBCASE("who is back before anybody has noticed") {
    // Eve's line no longer answers, yet the server hasn't been told that it is gone. This differs
    // from Forget, which ends the connection at once.
    Server.Answers = [&](RoomServer::Peer peer) { return peer != eve.Peer; };
    Wait(11);
    CHECK(Gold("Eve") == gold);  // what the result shows is added to that
    SUBCASE("by a new login") {
      Guest& again = Sit("Eve");
      REQUIRE(again.Enter(EnterRoom::Return, "battle", {}, {{"CurrentScene", "Level1"}}) == 1);
      Load(again);
    }
    SUBCASE("on the same line") {
      // Without the function the line counts as answering again, and her reward is booked without
      // a new login.
      Server.Answers = nullptr;
      Wait(0.1);
    }
  }
  SUBCASE("who is paid just before his game ends, and doesn't get it again with the result") {
    // Her line answers at the end, so she is paid at once. She then loses it before she reads the
    // result, and has to find it marked as paid when she returns.
    Server.Answers = [](RoomServer::Peer) { return true; };
    Wait(11);
    Server.Forget(eve.Peer);
    Guest& again = Sit("Eve");
    REQUIRE(again.Enter(EnterRoom::Return, "battle", {}, {{"CurrentScene", "Level1"}}) == 1);
    std::thread([&] { Load(again); }).join();
    CHECK(Result(again)["players"][std::to_string(Unit(0))]["pd"].To(0) == 1);
  }
  SUBCASE("whose connection has ended") {
    Server.Forget(eve.Peer);
    Wait(11);
    CHECK(Result(bob)["battle"]["Blue"].To(0) == 1);
    SUBCASE("and who comes back") {
      Guest& again = Sit("Eve");
      REQUIRE(again.Enter(EnterRoom::Return, "battle") == 1);
      std::thread([&] { Load(again); }).join();  // packets don't arrive on the clock's thread, which has paid Bob
      CHECK(Result(again)["players"][std::to_string(Unit(0))]["aa"].To(0) == 1);
    }
    SUBCASE("and who still loads the battle when the others' time for the result is over") {
      // The others' time is over by now, but her return keeps the room open while she loads.
      // Nothing is booked until she has loaded, and afterwards the room closes within 11 seconds.
      Wait(45);
      Guest& again = Sit("Eve");
      REQUIRE(again.Enter(EnterRoom::Return, "battle") == 1);
      Wait(20);
      CHECK(Gold("Eve") == gold);
      std::thread([&] { Load(again); }).join();
      CHECK(Result(again)["players"][std::to_string(Unit(0))]["aa"].To(0) == 1);
      Wait(11);
      CHECK_FALSE(Server.FindRoom("battle"));
    }
    SUBCASE("and who doesn't come back") {
      Wait(60);
      CHECK_FALSE(Server.FindRoom("battle"));
    }
  }
  // Holds for every subcase above: however the line broke, she has her gold in the end and no loss
  // of reputation.
  CHECK(Gold("Eve") > gold);
  CHECK(Reputation("Eve") >= reputation);
}

TEST_CASE_FIXTURE(BattleTable, "clients can tell who leaves a free flight from who crashes there") {
  Begin(GameMode::REALTIME_FREE_FLIGHT, {{"Eve", 2}, {"Bob", 2}});
  Guests[0]->Raise(EventCode::EarlyExit, Dictionary{{Key::HashCode, Unit(0)}});
  // Who leaves gets the lowest int, -2147483648, as his HP, which a float holds exactly. A crash
  // gives a plain 0.
  CHECK(See(*Guests[1], 0).Get<float>(Key::HP) == static_cast<float>(std::numeric_limits<int>::min()));
  Crash(*Guests[1], 1, 0);
  CHECK(See(*Guests[1], 1).Get<float>(Key::HP) == 0);
}

TEST_CASE_FIXTURE(BattleTable, "smoke counts for as long as it has burnt, and takes one from the stock") {
  Begin(GameMode::REALTIME_FREE_FLIGHT, {{"Eve", 2}});
  ::Player& player = ThisWorld.Find("Eve");
  const auto read = [&](const char* key, const char* entry) {
    return Json::Parse(player.Keys[key].Text()).Entries().GetInt(entry);
  };
  player.Keys.Set("Repo", R"({"YG_1": 5})");
  const int before = read("GameEtc", "zymfzsj");
  constexpr int kStarts = 1, kPauses = 2, kGoesOn = 3;
  // Reports one step of the smoke with the seconds that are left of it, then lets time pass.
  const auto smoke = [&](int what, float left, double seconds) {
    Guests[0]->Raise(EventCode::ReleaseColorSmoke, Dictionary{{Key::HashCode, Unit(0)},
                                                              {Key::ColorSmokeId, 1},
                                                              {Key::ColorSmokeReleaseResult, what},
                                                              {Key::CannonLeftTime, left}});
    Wait(seconds);
  };
  // It burns for 3 seconds, rests for 5 that don't count, and goes on with 7 left. The 12 seconds
  // that follow are more than it has, so 3 + 7 = 10 are counted. Going on takes no second one from
  // the stock, which falls from 5 to 4.
  smoke(kStarts, 10, 3);
  smoke(kPauses, 7, 5);
  smoke(kGoesOn, 7, 12);  // to its end
  Guests[0]->Raise(EventCode::EarlyExit, Dictionary{{Key::HashCode, Unit(0)}});
  CHECK(read("GameEtc", "zymfzsj") - before == 10);
  CHECK(read("Repo", "YG_1") == 4);
}

TEST_CASE_FIXTURE(BattleTable, "who drops out keeps his place, and others fly for the master") {
  Begin(GameMode::REALTIME_VER_2V2, {{"Eve", 2}, {"Bob", 1}}, 120);
  Guest &eve = *Guests[0], &bob = *Guests[1];
  CHECK(Sit("Kim").Enter(EnterRoom::Join, "battle") == -RoomRefusal::Closed);

  // Only a unit's own client speaks for it.
  bob.Raise(EventCode::CannonFire, Dictionary{{Key::HashCode, Unit(0)}, {Key::FireId, 1}});
  CHECK(eve.Event(EventCode::CannonFire).IsNone());

  // Eve has been the master, so that passes to Bob, who has number 2.
  Server.Forget(eve.Peer);
  CHECK(bob.Content(EventCode::PlayerLeaveBattlefiled)[Key::ActorNr].As<int>() == 1);
  CHECK(Server.FindRoom("battle")->Master == 2);
  ShootDown(bob, 2, 0);
  Wait(10);
  // Ten seconds are twice what a new plane takes. It comes only when Eve is back and has loaded.
  CHECK(See(bob, 0).Get<float>(Key::HP, 0) == 0);  // nobody would fly it

  Guest& again = Sit("Eve");
  CHECK(again.Enter(EnterRoom::Return, "battle") == 1);
  CHECK(!again.Content(EventCode::StartLoadBattlefield).IsNone());
  Load(again);
  Wait(0.1);
  CHECK(See(bob, 0).Get<float>(Key::HP, 0) > 0);

  // While Eve was away, a plane that she had flown into the ground got another master. It lives again for her, too.
  Crash(again, 1, 0);
  CHECK(again.Content(EventCode::EventResponse)[Key::UniqueIndex].As<int>() == 7);
  // Only the one plane is sent, not the whole list: her client believes it destroyed, while it
  // lives on under Bob.
  const Value back = again.Content(EventCode::RoundReset);
  REQUIRE(back.Size() == 1);
  CHECK(back[size_t{0}][Key::HashCode].As<int>() == Unit(1));
  CHECK(back[size_t{0}][Key::HP].As<float>() > 0);

  // Eve gives up: that ends nothing for the others, and she gets nothing for it.
  const int64_t gold = Gold("Eve");
  again.Raise(EventCode::EarlyExit, Dictionary{{Key::HashCode, Unit(0)}});
  CHECK(Result(again)["battle"]["Red"].To(0) == 3);
  CHECK(bob.Content(EventCode::EarlyExit)[Key::HashCode].As<int>() == Unit(0));
  Server.Forget(again.Peer);  // before she has heard that
  Guest& last = Sit("Eve");
  last.Enter(EnterRoom::Return, "battle");
  CHECK(Result(last)["battle"]["Red"].To(0) == 3);
  Wait(120);
  // After giving up she may hear the result again, but no more news of the battle.
  CHECK(last.Content(EventCode::UpdateBattleState).IsNone());
  CHECK(Result(bob)["players"][std::to_string(Unit(0))]["_rp"].To(0) == -10);
  CHECK(Gold("Eve") == gold);
  CHECK(Gold("Bob") > 0);
  // Each player has flown as long as he was there.
  const auto flown = [&](const char* name) {
    return Json::Parse(ThisWorld.Find(name).Keys["GameEtc"].Text())["TotleFlyTime"].To(0);
  };
  CHECK(flown("Eve") < 30);
  CHECK(flown("Bob") >= 120);
}
