#include <doctest/doctest.h>

#include <filesystem>

#include "battle/units/PlaneProperty.h"
#include "battle/units/flight/tuning/FlySystemParamsSetter.h"
#include "battle/units/planes/PlayerPlaneAction.h"
#include "engine/asset/StoredFile.h"
#include "engine/object/Maths.h"
#include "engine/script/LuaState.h"
#include "tests/Heard.h"
#include "tests/battle/FlightRig.h"

static const auto content = std::filesystem::path(__FILE__).parent_path() / "../../content/encrypted";

/// As the content has it.
static void Read(BaseParams& params, const char* name) {
  params.FromJson(ReadFile(content / "configfile" / (std::string(name) + ".json")));
}

TEST_CASE("in the content's manoeuvres the camera moves smoothly, and keeps the plane in its picture") {
  const Heard log;
  for (const float agility : {36.f, 52.f, 68.f}) {
    for (const auto type : {AerobaticType::Climbout, AerobaticType::FlipFlop, AerobaticType::RollLeft}) {
      CAPTURE(agility);
      CAPTURE(static_cast<int>(type));
      FlightRig rig;
      FlyController& fly = *rig.Control;
      Read(fly.flyParams, "FlyParams");
      Read(fly.horizRollArgs, "HorizRollArgs");
      Read(fly.flipFlopArgs, "FlipFlopArgs");
      Read(fly.climboutArgs, "ClimboutArgs");
      fly.horizRollArgs.ResetArgsByAgility(agility);
      fly.flipFlopArgs.ResetArgsByAgility(agility);
      fly.climboutArgs.ResetArgsByAgility(agility);
      rig.Fly(1);
      fly.StartAero(type);

      constexpr float kRate = 60;
      float widest = 0, hardest = 0;  // share of the picture, and how much faster the camera turns from frame to frame
      glm::quat last = fly.cameraTrans->Rotation(), lastTurn{1, 0, 0, 0};
      bool isFree = false;
      for (int i = 0; i < 10 * kRate; i++) {
        rig.Fly(1 / kRate);
        const glm::quat now = fly.cameraTrans->Rotation(), turn = now * glm::conjugate(std::exchange(last, now));
        hardest = std::max(hardest, Angle(turn, std::exchange(lastTurn, turn)) * kRate);
        const glm::vec3 seen = fly.cameraTrans->PointToLocal(rig.Plane->Position());
        widest = std::max({widest, std::abs(seen.x) / seen.z / 0.69f, std::abs(seen.y) / seen.z / 0.52f});  // of 4:3
        if (fly.isAerobatic || std::exchange(isFree, true)) continue;
        CHECK(Angle(fly.modelAeroTrans->LocalRotation(), {1, 0, 0, 0}) < 1);  // or the next move would begin aslant
      }
      CHECK(widest < 0.7f);
      CHECK(hardest < 25);
      CHECK(!fly.aerobaticLastStep);
    }
  }
  CHECK(std::ranges::none_of(log.Texts, [](const auto& text) { return text.find("can't be") != std::string::npos; }));
}

TEST_CASE("flight records read what their file has, and keep what it spoils") {
  Heard log;
  FlyParams params;
  params.FromJson(
      R"~({"planeSpeed": "200", "maxAcceleration": "0.4,0.5", "modelRotationTime": "(1, 2, 3)", "unknown": 1,
    "planeMaxSpeed": "fast", "speedUpTime": "Infinity", "inputSmoothCacheCnt": 4, "directionSmoothTime": null,
    "animationClip": [], "modelRotateValueCurveX": [{"time": 0, "value": 2, "inTangent": "Infinity", "outTangent": 1},
      {"time": "soon", "value": 1, "inTangent": 0, "outTangent": 0}, 7, {"time": 1}],
    "modelRotateValueCurveZ": [{"time": 1, "value": 1, "inTangent": 1, "outTangent": 1},
      {"time": 0, "value": 0, "inTangent": 1, "outTangent": 1}]
})~");
  CHECK(params.planeSpeed == 200);
  CHECK(params.maxAcceleration == glm::vec2(0.4f, 0.5f));
  CHECK(params.modelRotationTime == glm::vec3(1, 2, 3));
  CHECK(params.inputSmoothCacheCnt == 4);
  CHECK(params.animationClip.At(0.5f) == 0);
  REQUIRE(params.modelRotateValueCurveX.Keys.size() == 1);
  CHECK(std::isinf(params.modelRotateValueCurveX.Keys[0].In));
  CHECK(params.modelRotateValueCurveZ.At(0.25f) == 0.25f);
  const FlyParams defaults;
  CHECK(params.planeMaxSpeed == defaults.planeMaxSpeed);
  CHECK(params.speedUpTime == defaults.speedUpTime);
  CHECK(params.directionSmoothTime == defaults.directionSmoothTime);
  CHECK(log.Take().size() == 3);

  params.modelRotationTime.x = 0.1234567f;
  params.planeRotateSpeed = {43.25f, 7};
  const std::string text = params.ToJson();
  for (const char* part : {"(0.1234567, 2.0000000, 3.0000000)", "(43.3, 7.0)", "\"Intied\":null"}) {
    CAPTURE(part);
    CHECK(text.find(part) != std::string::npos);
  }
  FlyParams copy;
  copy.FromJson(text);
  CHECK(copy.ToJson() == text);
  CHECK(copy.planeSpeed == 200);
  CHECK(std::isinf(copy.modelRotateValueCurveX.Keys[0].In));

  ClimboutArgs untouched;
  untouched.FromJson("[");
  CHECK(untouched.Intied);
  CHECK(untouched.totalTime == ClimboutArgs().totalTime);
  CHECK(log.Take().empty());
}

TEST_CASE("a script gives each plane its own numbers, at every start the same") {
  FlightRig rig;
  auto& plane = rig.Plane->Add<PlayerPlaneAction>();
  plane.PlaneProperty = New<Tarn::PlaneProperty>();
  plane.PlaneProperty->MaxSpeed = 300;
  rig.Control->agility = 56;
  const auto lua = LuaState::Create();
  lua->Run(ReadFile(content / "script/luaScript_FlyArgsSetter.lua"));
  for (int start = 0; start < 2; start++) {
    lua->Run("return ResetFlyParams(...)", "chunk", 1000, {rig.Control});
    CHECK(rig.Control->flyParams.planeMaxSpeed == 300);
    CHECK(rig.Control->flyParams.planeSpeed == 200);
    CHECK(rig.Control->climboutArgs.totalTime == doctest::Approx(0.77f));
    CHECK(rig.Control->flipFlopArgs.totalTime == doctest::Approx(2.2f));
    CHECK(rig.Control->horizRollArgs.totalTime == doctest::Approx(3.6f));
  }

  // Scripts of servers know these names, too.
  CHECK_NOTHROW(lua->Run("local c = ... c.aeroHorizRoolLerpScale, c.cameraUpAngleX, c.cameraDownAngleX = 3, 0, 0",
                         "chunk", 1000, {rig.Control}));

  Heard log;  // without a script it flies, too
  FlySystemParamsSetter::ApplyDynamicArgs(rig.Control);
  CHECK(log.Take().size() >= 1);
}
