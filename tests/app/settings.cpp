#include <doctest/doctest.h>

#include "app/content/About.h"
#include "app/content/GameConfig.h"
#include "engine/asset/Resources.h"
#include "server/KeyConstants.h"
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
