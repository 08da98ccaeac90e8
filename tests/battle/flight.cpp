#include <doctest/doctest.h>

#include "battle/units/flight/PlayerBalanceKeeper.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "config/CfgDataCollection.h"
#include "config/settings/PlaneCommonAttrCfgData.h"
#include "core/events/Messenger.h"
#include "engine/object/Frame.h"
#include "engine/object/Maths.h"
#include "engine/type/During.h"
#include "tests/Allocations.h"
#include "tests/battle/FlightRig.h"

namespace {

bool Near(float a, float b, float most = 0.5f) { return std::abs(DeltaAngle(a, b)) < most; }

/// Counts how often an event is told.
struct Told {
  explicit Told(const char* event) : Event(event) { Messenger::AddListener(Event, Listener); }
  ~Told() { Messenger::RemoveListener(Event, Listener); }
  const char* Event;
  std::shared_ptr<int> Count = std::make_shared<int>(0);
  Action<> Listener = [count = Count] { ++*count; };
};

}  // namespace

TEST_CASE("a full turn goes as far at every frame rate, and the model leans into it") {
  float headings[2];
  glm::vec3 places[2];
  for (const int i : {0, 1}) {
    FlightRig rig(i == 0 ? 30 : 60);
    rig.Fly(1);
    rig.Plane->SetPosition({0, 1500, 0});
    const size_t before = Allocations();
    rig.Fly(10, {1, 0});
    CHECK(Allocations() == before);
    headings[i] = rig.Plane->Euler().y;
    places[i] = rig.Plane->Position();
    CHECK(Near(rig.Control->modelTrans->LocalEuler().z, -70));  // the right wing goes down
    CHECK(rig.Control->cameraTrans->LocalPosition().x > 2);
    CHECK(FlightAcceleration::currentAcceleration() == glm::vec2(0, 1));

    rig.Fly(3);
    CHECK(Near(rig.Control->modelTrans->LocalEuler().z, 0));
    CHECK(rig.Unrest() < 0.1f);
    rig.Fly(1.5, {0, 1});
    CHECK(DeltaAngle(rig.Plane->Euler().x, 0) > 45);  // up raises the nose
    CHECK(rig.Plane->Position().y > 1600);
  }
  CHECK(Near(headings[0], headings[1], 3));
  CHECK(glm::distance(places[0], places[1]) < 10);
  CHECK(FlightAcceleration::currentAcceleration() == glm::vec2(0));  // nobody flies the plane any more
}

TEST_CASE("the throttle changes speed and agility, and a climb costs speed") {
  CfgDataCollection::Get<PlaneCommonAttrCfgData>()->GravitySpeedParam = 0.2f;
  FlightRig rig;
  const PowerSystem& power = rig.Control->powerSystem;
  const Told boosts("InUpSpeed"), cruises("NormalSpeed");
  Messenger::Broadcast("UpSpeedAction", true);
  rig.Fly(6);
  CHECK(power.currentSpeed == doctest::Approx(220).epsilon(0.01));
  CHECK(rig.Control->cameraTrans->LocalPosition().z == doctest::Approx(-7.8f));
  CHECK(*boosts.Count == 360);
  Messenger::Broadcast("UpSpeedAction", false);
  rig.Fly(2);
  CHECK(power.currentSpeed == doctest::Approx(180).epsilon(0.01));
  CHECK(*cruises.Count > 60);
  Messenger::Broadcast("DownSpeedAction", true);
  rig.Fly(3);
  CHECK(power.currentSpeed == doctest::Approx(150).epsilon(0.01));
  CHECK(power.planeRotateSpeed.y == doctest::Approx(53).epsilon(0.01));

  rig.Plane->SetEuler({-90, 0, 0});
  rig.Fly(0.1);
  CHECK(power.currentGravitySpeed == doctest::Approx(-30).epsilon(0.02));
  rig.Plane->SetEuler({90, 0, 0});
  rig.Fly(0.1);
  CHECK(power.currentGravitySpeed == doctest::Approx(30).epsilon(0.02));
}

TEST_CASE("after each manoeuvre the plane flies as it should, and the camera is back behind it") {
  const struct {
    AerobaticType type;
    glm::vec3 pose;  // at its end, from straight on
    float side;      // to which it slides
  } cases[] = {{AerobaticType::Climbout, {-70, 0, 0}, 0},
               {AerobaticType::FlipFlop, {0, 180, 0}, 0},
               {AerobaticType::RollLeft, {0, 0, 0}, -1},
               {AerobaticType::RollRight, {0, 0, 0}, 1}};
  for (const int rate : {20, 60}) {
    for (const auto& test : cases) {
      CAPTURE(rate);
      CAPTURE(static_cast<int>(test.type));
      FlightRig rig(rate);
      FlyController& control = *rig.Control;
      rig.Fly(1);
      Messenger::Broadcast("StartAerobatic", test.type);
      rig.Fly(0.5);
      CHECK(control.isAerobatic);
      Messenger::Broadcast("StartAerobatic", AerobaticType::Climbout);  // not now
      CHECK(control.aerobaticType == test.type);
      rig.Fly(15);
      CHECK(!control.isAerobatic);
      CHECK(!control.aerobaticLastStep);
      CHECK(rig.Unrest() < 0.05f);
      CHECK(Angle(rig.Plane->Rotation(), Euler(test.pose)) < 0.5f);
      CHECK(rig.Plane->Position().x * test.side >= 0);
      CHECK((std::abs(rig.Plane->Position().x) > 30) == (test.side != 0));
    }
  }
}

TEST_CASE("a climb takes back as soon at every frame rate what the last manoeuvre has turned of the camera") {
  for (const int rate : {30, 60, 240}) {
    CAPTURE(rate);
    FlightRig rig(rate);
    rig.Control->cameraAeroTrans->SetLocalRotation(Euler(0, 20, 0));
    rig.Control->StartAero(AerobaticType::Climbout);
    rig.Fly(0.2);
    CHECK(Angle(rig.Control->cameraAeroTrans->LocalRotation(), {1, 0, 0, 0}) == doctest::Approx(15).epsilon(0.1));
  }
}

TEST_CASE("the next manoeuvre may begin while the last one ends, and a record without a duration does no harm") {
  FlightRig rig;
  FlyController& control = *rig.Control;
  control.horizRollArgs.totalTime = 0;
  control.climboutArgs.totalTime = -1;
  for (const AerobaticType type :
       {AerobaticType::RollLeft, AerobaticType::RollLeft, AerobaticType::FlipFlop, AerobaticType::Climbout,
        AerobaticType::RollRight, AerobaticType::FlipFlop, AerobaticType::RollLeft}) {
    control.StartAero(type);
    CHECK(control.isAerobatic);
    CHECK(control.aerobaticType == type);
    for (int i = 0; i < 100 && control.isAerobatic; i++) rig.Fly(0.1);
    CHECK(control.aerobaticLastStep);
  }
  rig.Fly(10);
  CHECK(!control.aerobaticLastStep);
  CHECK(rig.Unrest() < 0.05f);
}

TEST_CASE("out of the battlefield the plane is brought back, also one that dies there") {
  FlightRig rig;
  std::string told;
  const Action<bool> listener = [&](bool shown) { told += shown ? "on " : "off "; };
  Messenger::AddListener("ShowAutopilot", listener);
  rig.Plane->SetPosition({8990, 1000, 0});
  rig.Plane->SetEuler({0, 90, 0});
  glm::vec3 last = rig.Plane->Position(), lastWay{3, 0, 0};
  for (int i = 0; i < 200; i++) {
    rig.Fly(1 / 60.0, {0, 0.1f});
    const glm::vec3 place = rig.Plane->Position(), way = place - std::exchange(last, place);
    if (i < 120) CHECK(glm::distance(way, std::exchange(lastWay, way)) < 0.7f);  // it is taken over without a jerk
    if (i != 60) continue;
    CHECK(told == "on ");
    rig.Control->StartAero(AerobaticType::RollLeft);
    CHECK(!rig.Control->isAerobatic);
  }
  CHECK(told == "on off ");
  CHECK(rig.Plane->Position().x < 9000);
  CHECK(rig.Plane->Forward().x < 0);     // inwards
  rig.Plane->SetPosition({0, 4500, 0});  // too high, and straight above it
  rig.Fly(1);
  CHECK(std::isfinite(rig.Plane->Position().x));
  rig.Control->ResetAfterDestoryUnit();
  CHECK(told == "on off on off ");
  Messenger::RemoveListener("ShowAutopilot", listener);

  const During meanwhile(AutoPilotSystem::centerPoint, {3000, 1500, 0});  // a mountain stands in the middle
  rig.Plane->SetPosition({0, 4500, 0});
  rig.Plane->SetEuler({0, 0, 0});
  rig.Fly(2);
  CHECK(rig.Plane->Forward().x > 0.9f);
}

TEST_CASE("wings are levelled when the player lets go, and only then") {
  const struct {
    const char* what;
    glm::vec3 pose;
    glm::vec2 steering;
    bool levels;
  } cases[] = {{"neutral", {0, 40, 30}, {0, 0}, true},
               {"steering", {0, 40, 30}, {0, 0.6f}, false},
               {"nearly level", {0, 40, 1.5f}, {0, 0}, false},
               {"straight up", {-80, 0, 30}, {0, 0}, false}};
  for (const auto& test : cases) {
    INFO(test.what);
    FlightRig rig;
    rig.Fly(1, test.steering);
    rig.Plane->SetEuler(test.pose);
    rig.Fly(4, test.steering);
    const glm::vec3 pose = rig.Plane->Euler();
    CHECK(Near(pose.z, 0) == test.levels);
    if (test.levels) CHECK(Near(pose.y, 40));
  }
}

TEST_CASE("anything that flies can be levelled by fixed numbers, a moment after it was let go") {
  TestWorld world;
  const auto plane = SceneObject::Create("plane");
  PlayerBalanceKeeper keeper(plane);
  const auto bankAfter = [&](float bank, int frames) {
    plane->SetEuler({0, 40, bank});
    for (int i = 0; i < frames; i++) {
      Frame::Step(1 / 60.0);
      keeper.AutoKeepBalance({0, 0});
    }
    CHECK(Near(plane->Euler().y, 40));
    return plane->Euler().z;
  };
  CHECK(Near(bankAfter(4, 120), 4));
  CHECK(Near(bankAfter(30, 20), 30));
  CHECK(bankAfter(30, 180) < 0.7f);
}
