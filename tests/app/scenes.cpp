#include <doctest/doctest.h>

#include "app/Utils.h"
#include "app/scenes/GameEnv.h"
#include "app/scenes/TempData.h"
#include "app/scenes/TimeWatcher.h"
#include "battle/flow/BattleContext.h"
#include "config/modes/GameMode.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/net/Network.h"
#include "engine/object/Clock.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Renderer.h"
#include "hangar/Han.h"
#include "hangar/ShadowManagerV5.h"
#include "server/calls/AsyncJsonRPC.h"
#include "tests/config/ConfigFolder.h"
#include "tests/core/Fixtures.h"

using Tarn::GameEnv, Tarn::TimeManager, Tarn::Utils;

TEST_CASE("values for the next scene") {
  OpenEmptyScene();
  const auto store = TempData::Inst();
  store->Put("tip", nullptr);
  CHECK_FALSE(store->Has("tip"));
  store->Put("tip", "Fly low");
  OpenEmptyScene();
  CHECK(TempData::Inst()->Get("tip").Text() == "Fly low");
  CHECK(TempData::Inst()->Pop("tip").Text() == "Fly low");
  CHECK(TempData::Inst()->Pop("tip").IsNone());
  store->Put("mode", 3);
  store->Put("mode", nullptr);
  CHECK_FALSE(store->Has("mode"));
}

TEST_CASE("where battles take place") {
  OpenEmptyScene();
  const OwnFolder settings;
  auto& env = SceneObject::Create("env")->Add<GameEnv>();
  BattleContext::SetTerrainName(TerrainName::HM);
  SUBCASE("a developer's choice counts, but not for ships") {
    env.debug = true;
    env.debugTerrain = TerrainName::XS;
    CHECK(BattleContext::TerrainName() == TerrainName::XS);
    BattleContext::GameMode = GameMode::LABS_NAVAL_BATTLE;
    CHECK(BattleContext::TerrainName() == TerrainName::HM);
    BattleContext::GameMode = GameMode::SURVIVAL;
  }
  SUBCASE("others are drawn from those of the mode, without the present one") {
    std::set<TerrainName> base, free, other;
    for (int i = 0; i < 300; i++) {
      base.insert(Utils::GenerateRandomTerrain(GameMode::REALTIME_ACT_BDB));
      free.insert(Utils::GenerateRandomTerrain(GameMode::REALTIME_FREE_FLIGHT));
      other.insert(Utils::GenerateRandomTerrain(GameMode::DUEL));
    }
    using enum TerrainName;
    CHECK(base == std::set{HD, HL, XS, HG});
    CHECK(free == std::set{HD});
    CHECK(other == std::set{HD, HL, XS, HG, HY});
  }
}

TEST_CASE("in the hangar the server is asked for the new day until it has begun there, and then pages hear of it") {
  const ConfigFolder content{{"configfile/goldenHelmetRwd.json", "{}"},
                             {"configfile/goldenHelmetTask.json", "{}"},
                             {"configfile/goldenHelmetMisc.json", "{}"}};
  OpenEmptyScene();
  const OwnFolder settings;
  Network::Answer = true;
  int asked = 0, told = 0, code = 0;
  double late = 20000;  // by so many milliseconds the server is behind
  bool tellsTime = true;
  auto& clock = SceneObject::Create("clock")->Add<TimeManager>();
  const auto hear = [&] { told++; };
  Messenger::AddListener("NewPeriod", hear);
  const auto& calls = NeedType("AsyncJsonRPC").Methods;
  const Method* request = &*std::ranges::find(calls, "JsonRPCParam", &Method::Parameters);
  Replace(*request, [&](void*, std::span<Value> arguments, Value& result) {
    asked += FromValue<JsonRPCParam>(arguments[0]).Method == "UpdateUserProfile";
    JsonRPCResult reply(code, "");
    if (tellsTime) {
      reply.Set("ServerTime", clock.ServerTimestamp_MS() - std::exchange(late, 0));
      clock.ResetServerTime(reply.GetDouble("ServerTime"));
    }
    result = ToValue(Future<JsonRPCResult>(reply));
    return true;
  });
  SceneObject::Create("watcher")->Add<Tarn::TimeWatcher>();
  const auto pass = [](int seconds) {
    for (int i = 0; i < 10 * seconds; i++) Frame::Step(0.1);  // a frame adds no more to game time
  };

  const auto moveTo = [](const char* zone) {
    setenv("TZ", zone, 1);
    tzset();
  };

  constexpr double kDay = 86400e3, kLate = 30e3;
  moveTo("WINTER0");
  clock.UpdateTimezone(0);
  clock.ResetServerTime(20000 * kDay - kLate);
  Messenger::Broadcast("UserProfileUpdated");
  pass(40);
  CHECK(asked == 0);  // not outside the hangar

  const auto hangar = SceneObject::Create("hangar");
  hangar->SetActive(false);
  auto& han = hangar->Add<Han>();
  han.Shadow = &hangar->Add<ShadowManagerV5>();
  han.CurrentPlaneId = 101;
  hangar->SetActive(true);
  pass(5);
  CHECK(asked == 1);
  CHECK(told == 0);
  pass(10);
  CHECK(asked == 2);
  CHECK(told == 1);

  Clock::Scale = 0;  // as while the machine sleeps
  clock.ResetServerTime(20001 * kDay - kLate);
  Network::Answer = false;
  pass(40);
  CHECK(asked == 2);
  Network::Answer = true;
  pass(4);
  CHECK(asked == 3);
  CHECK(told == 2);

  moveTo("SUMMER-1");
  pass(10);
  CHECK(asked == 4);
  CHECK(told == 2);

  tellsTime = false;
  clock.ResetServerTime(20002 * kDay - kLate);
  pass(90);
  CHECK(asked == 5);
  CHECK(told == 3);

  code = 500;
  moveTo("WINTER0");
  pass(200);  // after 10, 20, 40, 60 and 60 seconds
  CHECK(asked == 11);
  unsetenv("TZ");
  tzset();
  Clock::Scale = 1;
  Replace(*request, {});
  Messenger::RemoveListener("NewPeriod", hear);
}

TEST_CASE("texts and views") {
  CHECK(Utils::GetAsciiString("a&#20013;b&#20013;") == "a中b中");
  CHECK(Utils::GetAsciiString("a&#b") == "a&#b");
  CHECK(Utils::PercentStrToFloat("45") == 0);
  CHECK(Utils::PercentStrToFloat("45%") == 0.45f);
  CHECK(Utils::PercentStrToFloat("12.5 %") == 0.12f);  // halves go to the even neighbour
  CHECK(Utils::GetRandomString(40).find_first_not_of("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ") == std::string::npos);
  CHECK(Utils::GetRandomString(-1).empty());
  CHECK(Utils::IsCrystal("darkCrystal"));
  CHECK_FALSE(Utils::IsCrystal("DarkCrystal"));
  CHECK_FALSE(Utils::IsCrystal(CostType::coinL));
  CHECK(Utils::ConvertToType("12", typeid(int64_t)) == Value(int64_t{12}));
  CHECK(Utils::ConvertToType(12, typeid(std::string)) == Value("12"));
  CHECK_THROWS_AS(Utils::ConvertToType("many", typeid(int)), InvalidCast);

  OpenEmptyScene();
  const Ref<Camera> camera = &SceneObject::Create("camera")->Add<Camera>();
  const auto target = SceneObject::Create("target");
  for (const auto& [place, seen] : std::map<float, bool>{{10, true}, {-10, false}, {2000, false}}) {
    target->SetPosition({0, 0, place});
    CHECK(Utils::IsObjInCameraView(target, camera) == seen);
  }
  target->SetPosition({1000, 0, 10});
  CHECK_FALSE(Utils::IsObjInCameraView(target, camera));
  CHECK_FALSE(Utils::IsObjInCameraView(nullptr, camera));
}
