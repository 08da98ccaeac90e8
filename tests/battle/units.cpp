#include <doctest/doctest.h>

#include <cmath>

#include "app/scenes/GameEnv.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleDisplayUnit.h"
#include "battle/flow/BattleFlag.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/FacilityRefMgr.h"
#include "battle/units/Game.h"
#include "battle/units/MirrorActionBase.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/batteries/NpcBuildingHierarchyKeeper.h"
#include "battle/units/bridges/PlaneBridge.h"
#include "battle/units/planes/PlaneActionBase.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/MissileTrace.h"
#include "config/modes/GameMode.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "net/realtime/BattlefieldMgr.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/EventCode.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/sync/PlaneAgent.h"
#include "tests/battle/BattleWorld.h"

using Tarn::UnitManType;
using Tarn::UnitType;

TEST_CASE("a unit's record decides who acts for it") {
  const BattleWorld world;
  const struct {
    int hashCode;
    UnitManType man;
    UnitType type;
    const char* action;
  } cases[] = {
      {2, UnitManType::Player, UnitType::Plane, "MirrorPlaneAction"},
      {2, UnitManType::Player, UnitType::Building, ""},
      {2, UnitManType::Npc, UnitType::Plane, "AIPlaneAction"},
      {2, UnitManType::Npc, UnitType::CannonBattery, "CannonBatteryAction"},
      {2, UnitManType::Npc, UnitType::MissileBattery, "MissileBatteryAction"},
      {2, UnitManType::Npc, UnitType::Building, "NpcBuildingAction"},
  };
  for (const auto& test : cases) {
    INFO(test.action);
    const auto unit = world.Place();
    unit->InitUnitManager(
        world.Record(test.hashCode, Camp::Red, {{CloudMsgKey::ManType, test.man}, {CloudMsgKey::UnitType, test.type}}));
    CHECK((unit->Action ? std::string(TypeOf(*unit->Action).Name) : "") == test.action);
    CHECK(unit->IsMirror() == (test.man == UnitManType::Player));
  }
}

TEST_CASE("a unit is built, hit and destroyed, and may return") {
  BattleWorld world;
  const auto status = New<BattleStatus_Offline>();
  BattleStatusMgr::BattleStatus = status;
  const auto record = world.Record(
      2, Camp::Red, {{CloudMsgKey::ManType, UnitManType::Npc}, {CloudMsgKey::UnitType, UnitType::Building}});
  const auto unit = world.Build(record);
  CHECK(BattleContext::GetUnit(2) == unit);
  CHECK(world.Events() == "UnitInit");

  const auto hit = [&](float damage) {
    const auto command = std::make_shared<Dictionary>(
        Dictionary{{CloudMsgKey::HashCode, 2}, {CloudMsgKey::AttackerHashCode, 3}, {CloudMsgKey::Damage, damage}});
    Game::CloudContainer()->ApplyDamage(command);
    return command->Has(CloudMsgKey::DamageReduce);
  };
  CHECK(hit(99.6f));
  CHECK(unit->Action->GetHpProgress() == 0.01f);
  CHECK(world.Events() == "ApplyDamage UnitDecreaseHP");
  CHECK(hit(5));
  CHECK(unit->Action->GetHpProgress() == 0);
  CHECK(unit->Action->LastAttackHashCode == 3);
  // The hit is told before the kill, or a hit that ends the battle would not count.
  CHECK(world.Events() == "ApplyDamage UnitDecreaseHP ApplyResult ApplyResultFinished UnitDestroy");
  CHECK(!BattleContext::GetUnit(2));
  CHECK(BattleContext::GetNickName(2) == "Unit 2");
  CHECK(!hit(5));  // the dead feel nothing
  CHECK(world.Events() == "UnitDecreaseHP");

  unit->RebuildUnit(record);
  CHECK(unit->IsAlive());
  CHECK(status->totalLostHp == 0);  // it wasn't the player's
  CHECK_THROWS(unit->UpdateUnitData(std::make_shared<Dictionary>()));
  CHECK_THROWS(unit->UpdateUnitData(std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::HP, NAN}})));
  CHECK(unit->Action->HP == 100);
  BattleStatusMgr::BattleStatus = nullptr;
}

TEST_CASE("sides are friends only of themselves, and of nobody in a melee") {
  const auto isEnemy = [](Camp a, Camp b) { return BattleContext::IsEnemyCampCur(a, b); };
  CHECK(!isEnemy(Camp::Red, Camp::Red));
  CHECK(isEnemy(Camp::Red, Camp::Blue));
  CHECK(isEnemy(Camp::Null, Camp::Null));
  BattleContext::GameMode = GameMode::SCUFFLE;
  CHECK(isEnemy(Camp::Red, Camp::Red));
  BattleContext::GameMode = GameMode::SURVIVAL;

  const BattleWorld world;
  const auto carrier = world.Build(world.Record(2, Camp::Blue));
  const auto flag = New<BattleFlag>();
  flag->hashCode = 2;
  BattleContext::SetCaptureFlag({flag});
  CHECK(carrier->CaptureFlag);
  BattleContext::SetCaptureFlag({});
  CHECK(!carrier->CaptureFlag);
}

TEST_CASE("a unit repeats the shots and flares that another client tells of") {
  const BattleWorld world;
  const auto record = world.Record(2, Camp::Red,
                                   {{CloudMsgKey::CannonProperty, New<Tarn::CannonProperty>()},
                                    {CloudMsgKey::MissileProperty, New<Tarn::MissileProperty>()}});
  const auto unit = world.Build(record);
  const auto action = unit->Action.As<MirrorActionBase>();
  const auto tell = [&](int fireId, bool pressed) {
    unit->CannonFire(std::make_shared<Dictionary>(Dictionary{
        {CloudMsgKey::FireId, fireId}, {CloudMsgKey::CannonLeftTime, 3.f}, {CloudMsgKey::IsCannonPressed, pressed}}));
  };
  const auto bullets = [] { return ObjectPooling::GenericPoolManager<BulletMove>::Inst()->ActiveCount(); };

  tell(7, true);
  for (int i = 0; i < 30; i++) Frame::Step(0.02);
  CHECK(bullets() >= 5);  // one in a tenth of a second
  CHECK(bullets() <= 6);
  tell(5, false);  // came late
  CHECK(action->IsRemoteCannonPressed);
  CHECK_THROWS(unit->CannonFire(std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::FireId, 9}})));
  CHECK(action->LastCannonFireId == 7);
  tell(7, false);
  CHECK(!action->IsRemoteCannonPressed);

  const auto target = world.Build(world.Record(3, Camp::Blue), {0, 0, 900});
  const auto launch = [&](int weaponId) {
    unit->MissileFire(std::make_shared<Dictionary>(Dictionary{
        {CloudMsgKey::FireId, 4}, {CloudMsgKey::WeaponId, weaponId}, {CloudMsgKey::TargetHashCode, target->HashCode}}));
    return BattleContext::GetMissileList().size();
  };
  CHECK(launch(31) == 0);  // the plane has none against the ground
  CHECK(launch(99) == 0);
  REQUIRE(launch(11) == 1);
  CHECK(BattleContext::GetMissileList().front()->TargetUnitManager == target);
  CHECK(BattleContext::GetMissileList().front()->FireId == 4);

  const auto flaresAfterASecond = [&] {
    for (int i = 0; i < 50; i++) Frame::Step(0.02);
    return unit->Action.As<PlaneActionBase>()->ActiveDecoyList.size();
  };
  unit->DecoyFire(std::make_shared<Dictionary>());
  CHECK(flaresAfterASecond() == 5);
  unit->DecoyFire(std::make_shared<Dictionary>());
  unit->BuildUnit(record);  // for the next round
  CHECK(flaresAfterASecond() == 0);
}

TEST_CASE("others' shots are shown whatever the server tells of their weapons, but no flood of them") {
  const BattleWorld world;
  const auto shown =
      world.Build(world.Record(2, Camp::Red, {{CloudMsgKey::MissileProperty, New<Tarn::MissileProperty>()}}));
  const Ref<PlaneAgent> agent = &SceneObject::Create("agent")->Add<PlaneAgent>();
  agent->ActorNr = agent->HashCode = 2;
  agent->OffensiveUnitBridge = agent->PlaneBridge = New<PlaneBridge>(agent, shown->Keeper);
  SceneObject::Create("field")->Add<BattlefieldMgr>().AllUnits = {agent};
  const auto plugin = SceneObject::Create("plugin");
  plugin->Add<RealtimePlugin>();
  const auto hear = [&](int shots) {
    const Dictionary shot{{CloudMsgKey::HashCode, 2}, {CloudMsgKey::WeaponId, 11}, {CloudMsgKey::FireId, 1}};
    for (int i = 0; i < shots; i++) {
      plugin->Get<RealtimePlugin>()->EventCall(Realtime::EventCode::MissileFire,
                                               Dictionary{{RoomClient::kContentKey, shot}}, 2);
    }
    return BattleContext::GetMissileList().size();
  };
  CHECK(hear(8) == 8);  // a bad line brings them together
  CHECK(hear(1000) < 50);
  DestroyNow(plugin);
}

TEST_CASE("the server's records let units be born, die and return") {
  BattleWorld world;
  auto& unit = SceneObject::Create("record")->Add<Unit>();
  unit.TotalLifeCount = 3;
  unit.UnitType = UnitType::Building;
  unit.Coord = New<Coord>();
  const auto shown = world.Place();
  const auto bridge = New<UnitBridge>(&unit, shown->Keeper);
  const struct {
    float hp;
    int lives;
    const char* events;
  } cases[] = {
      {0, 3, "ApplyResult ApplyResultFinished UnitDestroy UnitDie"},  // joins dead
      {0, 3, ""},
      {100, 3, "UnitInit UnitBorn"},
      {80, 3, ""},
      {0, 2, "ApplyResult ApplyResultFinished UnitDestroy UnitDie"},
      {100, 2, "UnitInit UnitRevive"},
  };
  for (const auto& test : cases) {
    INFO(test.hp, " ", test.lives);
    unit.HP = test.hp;
    unit.LifeCount = test.lives;
    unit.Coord->Position.x += 5;
    unit.UnitData = world.Record(2, Camp::Red,
                                 {{CloudMsgKey::HP, test.hp},
                                  {CloudMsgKey::ManType, UnitManType::Npc},
                                  {CloudMsgKey::UnitType, UnitType::Building}});
    bridge->UpdateUnitData();
    CHECK(world.Events() == test.events);
    if (test.hp > 0) CHECK(bridge->Position() == unit.Coord->Position);
  }

  bridge->SetPositionAndRotation({NAN, 0, 0}, Euler(0, 90, 0));
  CHECK(bridge->Position() == unit.Coord->Position);
  CHECK(Same(bridge->Forward(), {1, 0, 0}));
}

TEST_CASE("a building that fell before the player came is gone, until it stands again") {
  const BattleWorld world;
  const auto tower = SceneObject::Create("tower"), object = SceneObject::Create("unit");
  SceneObject::Create("game")->Add<Tarn::GameEnv>();
  SceneObject::Create("landscape")->Add<FacilityRefMgr>().items = {{tower, 11}};
  object->Add<Tarn::NpcBuildingHierarchyKeeper>();
  auto& unit = object->Add<UnitManager>();
  object->Validate();
  const auto record = [&](float hp) {
    return world.Record(2, Camp::Red,
                        {{CloudMsgKey::HP, hp},
                         {CloudMsgKey::UnitFlag, 11},
                         {CloudMsgKey::ManType, UnitManType::Npc},
                         {CloudMsgKey::UnitType, UnitType::Building}});
  };
  unit.DestroyUnit(record(0));
  Frame::Step(0.1f);
  CHECK(tower->Position().y < -100);
  unit.BuildUnit(record(100));
  CHECK(tower->Position().y == 0);
}

TEST_CASE("who returns counts his shots on, whatever the server knows of them") {
  const BattleWorld world;
  const auto lastAfter = [&](UnitManType man, UnitType type, int told) {
    const auto record = world.Record(2, Camp::Red,
                                     {{CloudMsgKey::ManType, man},
                                      {CloudMsgKey::UnitType, type},
                                      {CloudMsgKey::CannonProperty, New<Tarn::CannonProperty>()},
                                      {CloudMsgKey::CannonFireId, told}});
    const auto unit = world.Build(record);
    const auto action = unit->Action.As<MirrorActionBase>();
    action->LastCannonFireId = 7;
    unit->DestroyUnit();
    unit->RebuildUnit(record);
    return action->LastCannonFireId;
  };
  CHECK(lastAfter(UnitManType::Npc, UnitType::CannonBattery, 0) == 7);
  CHECK(lastAfter(UnitManType::Npc, UnitType::CannonBattery, 9) == 9);
  CHECK(lastAfter(UnitManType::Player, UnitType::Plane, 0) == 0);  // another client's, which may have begun anew
}

/// A unit that is here already, and the server tells of it.
struct UnitWithRecord {
  UnitWithRecord() { unit.Bridge = New<UnitBridge>(&unit, shown->Keeper); }
  void Tell(Dictionary news) { unit.UpdateUnitData(std::make_shared<Dictionary>(std::move(news))); }

  const BattleWorld world;
  Unit& unit = SceneObject::Create("record")->Add<Unit>();
  const Ref<UnitManager> shown = world.Place();
};

TEST_CASE_FIXTURE(UnitWithRecord,
                  "the countdown to a unit's return goes on, whatever else the server tells meanwhile") {
  using Key = CloudMsgKey;
  unit.UpdateUnitData(world.Record(2, Camp::Red,
                                   {{Key::HP, 0.f},
                                    {Key::ReviveTime, 8000},
                                    {Key::ManType, UnitManType::Npc},
                                    {Key::UnitType, UnitType::Building}}));
  const auto after = [&](float seconds, Dictionary news) {
    shown->Action->SetReviveLeftTime(shown->Action->ReviveLeftTime() - seconds);
    Tell(std::move(news));
    return std::lround(shown->Action->ReviveLeftTime());
  };
  CHECK(after(3, {{Key::Score, 1.f}}) == 5);
  CHECK(after(1, {{Key::ReviveTime, 9000}}) == 9);
}

TEST_CASE_FIXTURE(UnitWithRecord, "a plane that has crashed is lost at once, also while the server still tells of it") {
  using Key = CloudMsgKey;
  const auto livesAfter = [&](Dictionary news) {
    Tell(std::move(news));
    return std::pair(shown->Action->LifeCount, shown->Action->HP);
  };
  using Lives = std::pair<int, float>;
  CHECK(livesAfter(*world.Record(2, Camp::Red, {{Key::LifeCount, 3}, {Key::TotalLifeCount, 3}})) == Lives(3, 100));
  shown->Action->HP = 0;
  shown->Action->LifeCount = 2;
  shown->DestroyUnit();
  CHECK(livesAfter({{Key::Score, 1.f}}) == Lives(2, 0));
  CHECK(livesAfter({{Key::HP, 0.f}, {Key::LifeCount, 2}}) == Lives(2, 0));
  CHECK(livesAfter({{Key::HP, 90.f}}) == Lives(2, 90));
}
