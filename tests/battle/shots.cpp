#include <doctest/doctest.h>

#include <cmath>

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/DecoyProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/PlaneProperty.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/planes/PlaneActionBase.h"
#include "battle/units/weapons/BulletMove.h"
#include "battle/units/weapons/DecoyOne.h"
#include "battle/units/weapons/FighterOnTrigger.h"
#include "battle/units/weapons/MissileTrace.h"
#include "battle/units/weapons/RateOfFire.h"
#include "battle/units/weapons/TargetSpeed.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/object/Layers.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"
#include "net/realtime/CloudMsgKey.h"
#include "tests/Allocations.h"
#include "tests/battle/BattleWorld.h"
#include "tests/core/Fixtures.h"

using ObjectPooling::GenericPoolManager;
using Tarn::UnitManType;
using Tarn::UnitType;

namespace {

Ref<MissileTrace> Launch(const Ref<UnitManager>& attacker, const Ref<Tarn::MissileProperty>& missile, float startSpeed,
                         const Ref<UnitManager>& target, glm::vec3 place = {0, 0, 0}) {
  const auto made = GenericPoolManager<MissileTrace>::Inst()->CreatePooled(place, {1, 0, 0, 0});
  made->SetUp(1, attacker, missile, startSpeed, {0, 0, 0}, target, true);
  return made;
}
void Fly(double seconds, int frameRate = 50) {
  for (int i = 0; i < std::lround(seconds * frameRate); i++) Frame::Step(1.0 / frameRate);
}

}  // namespace

TEST_CASE("bullets hit enemies only, and batteries shoot through their own base") {
  const BattleWorld world;
  const auto cannon = New<Tarn::CannonProperty>();
  cannon->CannonPierceDamage = 3;
  cannon->ColliderSize = 0;  // an edge may touch the ground
  const auto add = [&](int hashCode, Camp camp, UnitType type) {
    return world.Build(world.Record(hashCode, camp,
                                    {{CloudMsgKey::UnitType, type},
                                     {CloudMsgKey::ManType, UnitManType::Npc},
                                     {CloudMsgKey::CannonProperty, cannon}}));
  };
  const auto battery = add(2, Camp::Red, UnitType::CannonBattery);
  const auto building = add(3, Camp::Red, UnitType::Building);
  const auto enemy = add(4, Camp::Blue, UnitType::Building);
  const auto player = world.Build(world.Record(5, Camp::Red, {{CloudMsgKey::CannonProperty, cannon}}));

  const auto ground = [](const char* layer, const char* tag) {
    const auto object = SceneObject::Create("ground");
    object->Layer = FindLayer(layer);
    object->Tag = tag;
    return object;
  };
  const struct {
    const char* what;
    Ref<UnitManager> attacker;
    Ref<SceneObject> hit;
    bool ends;
  } cases[] = {
      {"itself", battery, &battery->Owner(), false},
      {"its base", battery, &building->Owner(), false},
      {"a friend in the air", battery, &player->Owner(), true},
      {"a plane hits its own base", player, &building->Owner(), true},
      {"another shot", player, ground("Weapon", ""), false},
      {"a house of its own", battery, ground("Terrain", "Building"), false},
      {"a house", player, ground("Terrain", "Building"), true},
      {"the ground", battery, ground("Terrain", ""), true},
      {"the sea", battery, ground("Water", ""), true},
      {"an enemy", player, &enemy->Owner(), true},
  };
  for (const auto& test : cases) {
    INFO(test.what);
    const auto bullet = GenericPoolManager<BulletMove>::Inst()->CreatePooled({0, 0, 0}, {1, 0, 0, 0});
    bullet->InitBullet(test.attacker, cannon, 1, true);
    bullet->OnContactBegin({.Object = test.hit, .Root = test.hit->Root()});
    CHECK(bullet->Enabled() != test.ends);
    bullet->Destroy();
  }
  CHECK(enemy->Action->HP == 95);  // 2, and 3 through the armour
  CHECK(building->Action->HP == 100);
  CHECK(GenericPoolManager<BulletMove>::Inst()->ActiveCount() == 0);
}

TEST_CASE("a bullet flies as far as its cannon reaches") {
  const BattleWorld world;
  const auto unit = world.Build(world.Record(2, Camp::Red));
  const auto bullet = GenericPoolManager<BulletMove>::Inst()->CreatePooled({0, 0, 0}, {1, 0, 0, 0});
  bullet->InitBullet(unit, New<Tarn::CannonProperty>(), 1, false);
  Fly(1.98);
  CHECK(bullet->Enabled());
  CHECK(bullet->Owner().Position().z == doctest::Approx(990));
  Fly(0.1);
  CHECK(!bullet->Enabled());
}

TEST_CASE("no bullet passes through a plane, however slow the frames are") {
  const BattleWorld world;
  const auto cannon = New<Tarn::CannonProperty>();
  cannon->Speed = 2000;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto target = world.Build(world.Record(3, Camp::Blue), {0, 0, 700});
  target->Owner().Add<BoxCollider>().Size = {12, 4, 15};
  for (const int frameRate : {60, 30, 12}) {
    INFO(frameRate);
    target->Action->HP = 100;
    for (int shot = 0; shot < 20; shot++) {
      const auto bullet =
          GenericPoolManager<BulletMove>::Inst()->CreatePooled({0, 0, static_cast<float>(shot)}, {1, 0, 0, 0});
      bullet->InitBullet(attacker, cannon, 1, true);
    }
    Fly(0.6, frameRate);
    CHECK(target->Action->HP == 60);
  }
}

TEST_CASE("neither bullets nor planes pass through a thin ridge, however slow the frames are") {
  const BattleWorld world;
  SceneObject::Create("battle")->Add<BattleManager>();
  const auto ridge = SceneObject::Create("ridge");
  ridge->Layer = FindLayer("Terrain");
  ridge->SetPosition({0, 0, 500});
  ridge->Add<BoxCollider>().Size = {400, 400, 1};
  const auto cannon = New<Tarn::CannonProperty>();
  cannon->Speed = 2000;
  const auto attacker = world.Build(world.Record(2, Camp::Red), {0, 0, -50});
  const auto target = world.Build(world.Record(3, Camp::Blue), {0, 0, 700});
  target->Owner().Add<BoxCollider>().Size = {12, 4, 15};
  auto makePlane = [&, hashCode = 4]() mutable {
    const auto plane = world.Build(
        world.Record(hashCode++, Camp::Blue,
                     {{CloudMsgKey::ManType, UnitManType::Npc}, {CloudMsgKey::UnitType, UnitType::Building}}));
    SceneObject::Create("hull", &plane->Owner())->Add<Tarn::FighterOnTrigger>();
    return plane;
  };
  for (const int frameRate : {60, 30, 12}) {
    INFO(frameRate);
    for (int shot = 0; shot < 20; shot++) {
      GenericPoolManager<BulletMove>::Inst()
          ->CreatePooled({0, 0, static_cast<float>(shot)}, {1, 0, 0, 0})
          ->InitBullet(attacker, cannon, 1, true);
    }
    Fly(0.6, frameRate);
    CHECK(target->Action->HP == 100);

    const auto plane = makePlane();
    bool reachesIt = false;
    for (float z = 300; z < 700; z += 400.f / static_cast<float>(frameRate)) {
      plane->Owner().SetPosition({0, 50, z});
      Frame::Step(1.0 / frameRate);
      if (z < 499) reachesIt = plane->IsAlive();
    }
    CHECK(reachesIt);
    CHECK(!plane->IsAlive());
  }

  // Another client may have flown a plane round the ridge.
  const auto plane = makePlane();
  const auto fly = [&](UnitManType pilot, float z) {
    plane->UnitManType = pilot;
    plane->Owner().SetPosition({0, 50, z});
    Frame::Step(0.02);
  };
  fly(UnitManType::Npc, 300);
  fly(UnitManType::Player, 300);
  fly(UnitManType::Player, 700);
  fly(UnitManType::Npc, 700);
  CHECK(plane->IsAlive());
  fly(UnitManType::Npc, 300);
  CHECK(!plane->IsAlive());
}

TEST_CASE("wide shots hit what stands on the ground, also from low above it") {
  const BattleWorld world;
  const auto cannon = New<Tarn::CannonProperty>();
  cannon->Speed = 2000;
  cannon->ColliderSize = 35;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto target = world.Build(world.Record(3, Camp::Blue), {0, 0, 900});
  target->Owner().Add<BoxCollider>().Size = {16, 14, 16};
  const auto ground = SceneObject::Create("ground");
  ground->Layer = FindLayer("Terrain");
  ground->SetPosition({0, -50, 0});
  ground->Add<BoxCollider>().Size = {4000, 100, 4000};
  const struct {
    float height, aside, left;
  } shots[] = {
      {100, 0, 98},
      {100, 60, 98},  // passes it
      {5, 0, 96},     // touches the ground at once
  };
  for (const auto& shot : shots) {
    INFO(shot.height, " ", shot.aside);
    const glm::vec3 from(0, shot.height, 0), way = glm::vec3(shot.aside, 3, 900) - from;
    GenericPoolManager<BulletMove>::Inst()
        ->CreatePooled(from, LookRotation(way))
        ->InitBullet(attacker, cannon, 1, true);
    const float before = target->Action->HP;
    Fly(0.42);
    CHECK(target->Action->HP == before);  // nobody is hit before the bullet is there
    Fly(0.2);
    CHECK(target->Action->HP == shot.left);
    CHECK(GenericPoolManager<BulletMove>::Inst()->ActiveCount() == 0);
  }

  const auto property = New<Tarn::MissileProperty>();
  property->ColliderSize = 35;
  const auto missile = Launch(attacker, property, property->Speed, nullptr, {0, 100, 0});
  missile->Owner().SetRotation(LookRotation({0, -95, 900}));
  Fly(2);
  CHECK(target->Action->HP == 76);
  CHECK(!missile->Enabled());

  // Its edge grazes the ground, far before the plane to which it would fly on.
  const auto plane = world.Build(world.Record(4, Camp::Blue), {0, 10, 1400});
  plane->Owner().Add<BoxCollider>().Size = {16, 14, 16};
  const auto grazing = Launch(attacker, property, property->Speed, nullptr, {0, 10, 0});
  Fly(0.1);
  CHECK(!grazing->Enabled());
  CHECK(plane->Action->HP == 100);
}

TEST_CASE("a missile drops, gains speed, and turns after its target") {
  const BattleWorld world;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto target = world.Build(world.Record(3, Camp::Blue), {150, 0, 600});
  const auto property = New<Tarn::MissileProperty>();
  property->TraceAbility = 60;
  const auto missile = Launch(attacker, property, 200, target);
  CHECK(BattleContext::GetMissileList().size() == 1);
  Fly(0.1);
  CHECK(missile->Owner().Position().y == doctest::Approx(-1));
  CHECK(missile->Owner().Forward() == glm::vec3(0, 0, 1));  // not yet: it is still near its plane
  float nearest = 1000;
  for (int i = 0; i < 150 && nearest > 5; i++) {
    Fly(0.02);
    nearest = std::min(nearest, glm::distance(missile->Owner().Position(), target->Owner().Position()));
  }
  CHECK(nearest < 12);

  missile->Owner().SetPosition({0, 0, 900});  // it has passed by
  Fly(0.1);
  CHECK(!missile->TargetUnitManager);
  Fly(7);
  CHECK(!missile->Enabled());
  CHECK(BattleContext::GetMissileList().empty());

  // At their highest speed from the beginning, side by side.
  const auto fast = Launch(attacker, property, property->Speed, nullptr);
  const auto other = Launch(attacker, property, property->Speed, nullptr, {50, 0, 0});
  Fly(1);
  CHECK(fast->Owner().Position().z == doctest::Approx(500));
  CHECK(other->Owner().Position().z == doctest::Approx(500));
  fast->Destroy();
  other->Destroy();

  // Who is too far off its nose gets away, however slow the frames are.
  const auto battery = world.Build(world.Record(
      4, Camp::Red, {{CloudMsgKey::UnitType, UnitType::Building}, {CloudMsgKey::ManType, UnitManType::Npc}}));
  const auto aside = world.Build(world.Record(5, Camp::Blue), {682, 0, 731});  // by 43 degrees
  const auto late = Launch(battery, property, 200, aside);
  Fly(0.1, 10);
  CHECK(!late->TargetUnitManager);
}

TEST_CASE("a cannon fires as often at every frame rate") {
  const std::vector<double> rates[] = {{1 / 144.0}, {1 / 60.0}, {1 / 30.0}, {1 / 12.0}, {0.008, 0.025, 0.016, 0.06}};
  for (const std::vector<double>& frames : rates) {
    CAPTURE(frames.front());
    int shots = 0;
    const double begun = Clock::Game();
    double last = begun;
    for (size_t i = 0; Clock::Game() - begun < 10; i++) {
      Frame::Step(frames[i % frames.size()]);
      shots += IsShotDue(last, 0.1f);
    }
    CHECK(std::abs(shots - 100) <= 1);
  }
}

TEST_CASE("who aims ahead of a target knows its speed, though no two frames are equally long") {
  TargetSpeed speed;
  float flown = 0;
  for (int i = 0; i < 60; i++) {
    Frame::Step(i % 2 ? 0.01 : 0.024);
    speed.Follow({flown += 150 * Clock::Frame(), 0, 0});
    if (i > 0) CHECK(speed.PerSecond().x == doctest::Approx(150).epsilon(0.001));
  }
}

TEST_CASE("a missile doesn't hunt who comes back after his fall") {
  const BattleWorld world;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto record = world.Record(3, Camp::Blue);
  const auto target = world.Build(record, {0, 0, 900});
  const auto missile = Launch(attacker, New<Tarn::MissileProperty>(), 200, target);
  Fly(0.1);
  CHECK(missile->TargetUnitManager == target);
  target->Action->HP = 0;
  Fly(0.1);
  target->RebuildUnit(record);
  CHECK(!missile->TargetUnitManager);
}

TEST_CASE("a missile that meets its target head on, soon after its launch, does more") {
  const BattleWorld world;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto property = New<Tarn::MissileProperty>();
  const struct {
    float distance, chance, angle, burn;
    float critical, damage;
  } cases[] = {
      {240, 0.5f, 20, 0, 2, 40}, {240, 0.5f, 30, 0, 1.5f, 30}, {240, 0.5f, 50, 0, 1, 20},
      {260, 0.5f, 20, 0, 1, 20}, {390, 3, 20, 0, 2, 40},       {410, 3, 20, 5, 1, 25},
  };
  for (const auto& test : cases) {
    INFO(test.distance, " ", test.angle);
    property->X2DamageProbability = test.chance;
    property->MissileBurnDamage = test.burn;
    const auto target = world.Build(world.Record(3, Camp::Blue), {0, 0, test.distance});
    const auto missile = Launch(attacker, property, 200, target);
    float critical = 0;
    CHECK(missile->GetDamage({0, 0, 1}, Euler(0, 180 + test.angle, 0) * glm::vec3(0, 0, 1), critical) == test.damage);
    CHECK(critical == test.critical);
    missile->Destroy();
  }
}

TEST_CASE("flares divert missiles, but not those of their own plane") {
  const BattleWorld world;
  const auto decoy = New<Tarn::DecoyProperty>();
  decoy->Effect = 5000;  // nobody gets through, wherever the flare is
  decoy->Sustain = 5;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto target = world.Build(world.Record(3, Camp::Blue, {{CloudMsgKey::DecoyProperty, decoy}}), {0, 0, 900});
  const auto plane = target->Action.As<PlaneActionBase>();
  plane->DecoyFire_Base();
  Fly(0.1);
  CHECK(plane->IsDecoyActive());
  CHECK(plane->ActiveDecoyList.size() == 1);
  const auto property = New<Tarn::MissileProperty>();
  const auto missile = Launch(attacker, property, 500, target);
  Fly(0.8);
  CHECK(missile->TargetUnitManager == target);  // still too far away
  Fly(0.4);
  CHECK(!missile->TargetUnitManager);

  const Ref<SceneObject> flare = &plane->ActiveDecoyList.front()->Owner();
  const Contact contact{.Object = flare, .Root = flare};
  const auto own = Launch(target, property, 200, nullptr);
  own->OnContactBegin(contact);
  CHECK(own->Enabled());
  missile->OnContactBegin(contact);
  CHECK(!missile->Enabled());
}

TEST_CASE("two missiles that meet end each other") {
  const BattleWorld world;
  const auto property = New<Tarn::MissileProperty>();
  const auto red = Launch(world.Build(world.Record(2, Camp::Red)), property, 0, nullptr);
  const auto blue = Launch(world.Build(world.Record(3, Camp::Blue)), property, 0, nullptr, {0, 0, 21});
  const Ref<SceneObject> object = &blue->Owner();
  const Contact contact{.Collider = blue->MyCollider, .Object = object, .Root = object};
  red->OnContactBegin(contact);
  CHECK(red->Enabled());  // not close enough
  object->SetPosition({0, 0, 19});
  red->OnContactStay(contact);
  CHECK(!red->Enabled());
}

TEST_CASE("no missile stays in memory after its battle") {
  Weak<MissileTrace> missile;
  {
    const BattleWorld world;
    missile = Launch(world.Build(world.Record(2, Camp::Red)), New<Tarn::MissileProperty>(), 0, nullptr);
  }
  OpenEmptyScene();
  CHECK(!missile.Held());
}

TEST_CASE("firing asks for no memory once the pools are warm") {
  const BattleWorld world;
  const auto cannon = New<Tarn::CannonProperty>();
  cannon->Distance = 250;
  const auto attacker = world.Build(world.Record(2, Camp::Red));
  const auto target = world.Build(world.Record(3, Camp::Blue), {0, 0, 400});
  target->Owner().Add<BoxCollider>().Size = glm::vec3(20);
  target->Action->HP = 1e6f;
  const auto action = attacker->Action.As<OffensiveUnitActionBase>();
  const auto missile = New<Tarn::MissileProperty>();
  missile->Id = 11;
  const auto fight = [&] {
    for (int shot = 0; shot < 20; shot++) {
      if (shot == 0) attacker->Action.As<PlaneActionBase>()->DecoyFire_Base();
      action->CannonFire_Base(attacker, cannon, {0, 0, 200}, {1, 0, 0, 0}, 1, true);
      if (shot % 10 == 0) action->MissileFire_Base(1, attacker, missile, 200, {}, {}, {1, 0, 0, 0}, target, true);
      Fly(0.1);
    }
  };
  for (int warm = 0; warm < 8; warm++) fight();
  const float before = target->Action->HP;
  const size_t asked = Allocations();
  fight();
  CHECK(Allocations() == asked);
  CHECK(target->Action->HP < before - 40);
}
