#include <doctest/doctest.h>

#include "app/scenes/AppDebug.h"
#include "app/scenes/AppSettings.h"
#include "app/scenes/FPSController.h"
#include "app/scenes/KeyboardMove.h"
#include "core/content/About.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Folders.h"
#include "engine/asset/Resources.h"
#include "engine/asset/StoredSettings.h"
#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "engine/render/Camera.h"
#include "engine/render/Quality.h"
#include "server/calls/KeyConstants.h"
#include "tests/ContentFolder.h"

using namespace GameFramework;

TEST_CASE("the build's settings are built in") {
  const ContentFolder content;
  content.Write("bundles.json", "{}");
  content.Write("resources/GameConfig.settings.json", R"({"CurrentPlatform": "Amazon", "Symbol": "game"})");
  content.Write("resources/About.settings.json",
                R"({"Builder": "me", "BuildTime": "now", "EngineVersion": "2", "VersionCode": 70, "CommitId": "c0"})");
  REQUIRE(content.Pack() == std::vector<std::string>());
  Resources::Open(content.root / "shipped/resources");

  const auto config = Resources::Load<GameConfig>("GameConfig");
  CHECK(config->Symbol == "game");
  REQUIRE(config->PlatformConfigs.size() == 5);
  CHECK(config->CurrentConfig().Platform == Platform::Amazon);
  CHECK(config->CurrentConfig().Version == "1.0.0");
  CHECK(Resources::Load<About>("About")->ToString() ==
        "Builder:me\nTime:now\nEngineVersion:2\nVersionCode:70\nCommitId:c0");

  // Nobody finds the keys by looking through the file.
  CHECK(content.Shipped("resources").find("TestKey") == std::string::npos);
  CHECK(Resources::Load<KeyConstants>("KeyConstants")->AssetBundleKey.size() == 16);
}

TEST_CASE("the start settles things with the device") {
  Resources::Open("/none");
  const auto object = SceneObject::Create("app");
  auto& camera = object->Add<Camera>();
  const int width = Screen::Width(), height = Screen::Height();
  auto& settings = object->Add<AppSettings>();  // without build information, too
  CHECK(!AppSettings::About);
  CHECK(Quality::Level() == 6);
  for (const auto& [scale, share] : {std::pair(0.3f, 0.5), {0.75f, 0.75}, {1.5f, 1.0}}) {
    settings.SetResolution(scale);
    CHECK(camera.Enabled());
    Frame::Step();
    CHECK(!camera.Enabled());
    Frame::Step();
    CHECK(camera.Enabled());
    CHECK(Screen::Width() == std::nearbyint(share * width));
    CHECK(Screen::Height() == std::nearbyint(share * height));
  }
  FPSController::SetFPS30();
  CHECK(Screen::FrameRate == 30);
  FPSController::SetFPS60();
  CHECK(Screen::FrameRate == 60);
  DestroyNow(object);
}

TEST_CASE("local data is wiped on an iPhone only, and when that was ordered") {
  const struct {
    const char* platform;
    int order;
    bool wiped;
  } cases[] = {{"iOS", 1, true}, {"iOS", 2, false}, {"Android", 1, false}};
  const std::string platform = Folders::Platform, writable = Folders::Writable, cache = Folders::Cache;
  const ContentFolder folder;
  Folders::Writable = folder.root / "writable";
  Folders::Cache = folder.root / "cache";
  for (const auto& [name, order, wiped] : cases) {
    CAPTURE(name);
    Folders::Platform = name;
    StoredSettings::Set("IsResetAllData", order);
    StoredSettings::Save();
    const auto object = SceneObject::Create("debug");
    object->Add<AppDebug>();
    CHECK(StoredSettings::Has("IsResetAllData") == !wiped);
    CHECK(std::filesystem::exists(Folders::Writable) == !wiped);
    DestroyNow(object);
  }
  Folders::Platform = platform;
  Folders::Writable = writable;
  Folders::Cache = cache;
}

TEST_CASE("developers move objects with the keyboard") {
  const auto object = SceneObject::Create("camera");
  object->Add<KeyboardMove>();
  object->SetEuler({0, 90, 0});
  const auto hold = [&](std::initializer_list<Key> keys) {
    for (const Key key : keys) Input::FeedKey(key, true);
    Frame::Step(0.1);
    for (const Key key : keys) Input::FeedKey(key, false);
  };
  hold({Key::W, Key::D});
  CHECK(glm::distance(object->Position(), glm::vec3(20, 0, -20)) < 1e-3);
  hold({Key::Up, Key::Right});
  CHECK(glm::distance(object->Euler(), glm::vec3(356, 94, 0)) < 1e-3);
  DestroyNow(object);
}
