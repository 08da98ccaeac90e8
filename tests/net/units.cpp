#include <doctest/doctest.h>

#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/modes/GameMode.h"
#include "core/HashCodeMgr.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/type/During.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/GameRoomMgr.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/sync/PlayerAgent.h"
#include "tests/core/Fixtures.h"

static DictionaryRef Record(std::initializer_list<Dictionary::Entry> entries) {
  return std::make_shared<Dictionary>(Dictionary(entries));
}

TEST_CASE("a unit keeps what the server said last, and nothing of a record that can't be read") {
  OpenEmptyScene();
  Unit& unit = SceneObject::Create("unit")->Add<Unit>();
  const auto state = [&] { return std::pair(unit.HP, unit.DieCount); };
  using State = std::pair<float, int>;
  const auto update = [&](std::initializer_list<Dictionary::Entry> entries) {
    unit.UpdateUnitData(Record(entries));
    return state();
  };
  using Key = CloudMsgKey;
  CHECK(update({{Key::Sequence, 5}, {Key::HP, 30.f}, {Key::TotalHP, 120.f}, {Key::DieCount, 1}}) == State(30, 1));
  CHECK(unit.HPProgress() == 0.25f);
  CHECK(update({{Key::Sequence, 7}, {Key::HP, 20.f}}) == State(20, 1));
  CHECK(update({{Key::Sequence, 6}, {Key::HP, 90.f}}) == State(20, 1));  // late
  CHECK(update({{Key::HP, 10.f}}) == State(10, 1));
  CHECK_THROWS(update({{Key::Sequence, 8}, {Key::HP, 80.f}, {Key::DieCount, "two"}}));
  CHECK(state() == State(10, 1));
  CHECK(update({{Key::Sequence, 7}, {Key::HP, 5.f}}) == State(5, 1));
  CHECK(update({{Key::Sequence, -900}, {Key::HP, 4.f}}) == State(4, 1));  // the server begins anew
  CHECK(update({{Key::Sequence, -901}, {Key::HP, 3.f}}) == State(4, 1));
  CHECK(update({{Key::Sequence, -899}, {Key::HP, 0.f}}) == State(0, 1));
  CHECK(!unit.IsAlive());

  update({{Key::KillCount, ToValue(std::map<uint8_t, int>{{0, 3}, {3, 2}})}, {Key::TotalHP, 0.f}});
  CHECK(unit.KillCount() == 5);
  CHECK(unit.KillPlaneCount() == 3);
  CHECK(unit.KillBuildingCount() == 2);
  CHECK(unit.HPProgress() == 0);
}

/// The battlefield loads its landscape, and an empty one would lead back to the hangar.
struct Landscape {
  Landscape() {
    OpenEmptyScene();
    Scenes::Source = [](std::string_view) { return [] { return std::vector{New<SceneObject>("ground")}; }; };
  }
};

TEST_CASE_FIXTURE(Landscape, "the battlefield knows its units, and one that is missing holds up no other") {
  RealtimeClient::Rooms()->Offline = true;
  HashCodeMgr::PlayerHashCode = 3;
  BattlefieldMgr& field = SceneObject::Create("field")->Add<BattlefieldMgr>();
  using Key = CloudMsgKey;
  const auto unit = [](int hashCode, bool isPlayer, Value type) {
    return Record({{Key::HashCode, hashCode},
                   {Key::ActorNr, hashCode},
                   {Key::IsPlayer, isPlayer},
                   {Key::UnitType, type},
                   {Key::HP, 50.f}});
  };
  field.UnitJoinedBattlefield({unit(2, true, uint8_t{0}), unit(9, false, uint8_t{9}), unit(3, true, uint8_t{2})});
  CHECK(field.AllUnits.size() == 2);
  CHECK(field.OtherUnits.size() == 1);
  REQUIRE(field.Player);
  CHECK(field.Player->HashCode == 3);
  CHECK(!field.GetUnit(0));

  field.UnitJoinedBattlefield({unit(2, true, uint8_t{0})});  // again
  CHECK(field.AllUnits.size() == 2);
  field.RoundReset({Record({{Key::HashCode, 9}}), Record({{Key::HashCode, 2}, {Key::HP, 7.f}})});
  CHECK(field.GetUnit(2)->HP == 7);
  field.UpdateBattlefieldInfo(Record({{Key::IsInOvertime, 1}}));
  CHECK(field.InOvertime);
  HashCodeMgr::PlayerHashCode = 0;
}

TEST_CASE_FIXTURE(Landscape, "only a seat of the room has a player, whatever actor the server names for a unit") {
  GameRoomMgr::Inst()->FinishLoadBattlefield = true;
  BattlefieldMgr& field = SceneObject::Create("field")->Add<BattlefieldMgr>();
  using Key = CloudMsgKey;
  using enum Tarn::UnitType;
  int hashCode = 10;
  const auto kindOf = [&](bool isPlayer, Tarn::UnitType type, int actorNr) {
    field.UnitJoinedBattlefield({Record({{Key::HashCode, ++hashCode},
                                         {Key::ActorNr, actorNr},
                                         {Key::IsPlayer, isPlayer},
                                         {Key::UnitType, type},
                                         {Key::Coord, New<Coord>()}})});
    Frame::Step(0.1);
    return field.GetUnit(hashCode)->UnitData->Get<Tarn::UnitManType>(Key::ManType);
  };
  using Kind = Tarn::UnitManType;
  CHECK(kindOf(true, Plane, 2) == Kind::Player);
  CHECK(kindOf(true, Plane, 501) == Kind::Npc);
  CHECK(kindOf(false, Plane, 2) == Kind::Npc);
  CHECK(kindOf(false, CannonBattery, 2) == Kind::Npc);
  CHECK(kindOf(false, Building, 0) == Kind::Npc);
  GameRoomMgr::Inst()->FinishLoadBattlefield = false;
}

TEST_CASE_FIXTURE(Landscape, "a missile's hit may be left to the player who is hit, but not to a pilot of the game") {
  BattlefieldMgr& field = SceneObject::Create("field")->Add<BattlefieldMgr>();
  const During online(GameRoomMgr::Inst()->GameMode, GameMode::REALTIME_VER_1V1);
  const During byVictims(MissileTrace::ApplyDamageWhere, 1);
  const auto object = SceneObject::Create("missile");
  MissileTrace& missile = object->Add<MissileTrace>();
  missile.MyCollider = &object->Add<BoxCollider>();
  missile.MissileProperty = New<Tarn::MissileProperty>();
  int told = 0;
  Messenger::AddListener("UnitDecreaseHP", [&](const DictionaryRef&) { told++; });
  const auto isTold = [&](int actorNr, Tarn::UnitManType man) {
    PlayerAgent& agent = SceneObject::Create("agent")->Add<PlayerAgent>();
    UnitManager& plane = SceneObject::Create("plane")->Add<UnitManager>();
    agent.ActorNr = agent.HashCode = plane.HashCode = actorNr;
    plane.UnitManType = man;
    field.AllPlayers = {&agent};
    missile.ApplyDamage(&plane);
    return std::exchange(told, 0) == 1;
  };
  CHECK(!isTold(7, Tarn::UnitManType::Player));
  CHECK(isTold(501, Tarn::UnitManType::Npc));
  Messenger::ClearListener("UnitDecreaseHP");
}

TEST_CASE_FIXTURE(Landscape, "the battle's time goes on by whole seconds between what the server says") {
  const auto room = GameRoomMgr::Inst();
  BattlefieldMgr& field = SceneObject::Create("field")->Add<BattlefieldMgr>();
  CHECK(field.LeftTime() == -1);
  room->MaxGameTime = 180'000;
  room->OvertimeTime = 30'000;
  field.SetGameTime(60'000);
  Frame::Step(0.9);
  CHECK(field.LeftTime() == 120'000);
  CHECK(field.GameTime() == 60'000);
  Frame::Step(0.2);
  CHECK(field.LeftTime() == 119'000);
  CHECK(field.GameTime() == 61'000);
  field.SetGameTime(200'000);
  CHECK(field.LeftTime() == 0);
  field.InOvertime = true;
  CHECK(field.LeftTime() == 10'000);
}
