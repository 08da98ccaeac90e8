#include "app/Utils.h"
#include "battle/presentation/audio/BGMController.h"
#include "core/content/GameConfig.h"
#include "engine/asset/Json.h"
#include "server/regions/ServerMgr.h"
#include "tests/core/Fixtures.h"
#include "tests/profiles/Account.h"
#include "ui/lobby/PopPage_SelectServer.h"
#include "ui/lobby/SelectServerPage.h"

using GameFramework::GameConfig, GameFramework::ServerRegion;
using TarnGUI::BrieflyProfile, TarnGUI::SelectServerPage;

TEST_CASE("the record of a player in another region") {
  const std::string whole = R"({"id":5,"UserAlias":"Marta","UserAvatar":"10011002","Exp":120})";
  CHECK(BrieflyProfile::Load(Json::Parse(whole)).ToJson() == whole);
  // What comes before the fault counts.
  CHECK(BrieflyProfile::Load(Json::Parse(R"({"id": 5, "UserAlias": "Marta", "Exp": 120})")).ToJson() ==
        R"({"id":5,"UserAlias":"Marta","UserAvatar":"","Exp":0})");
  CHECK(BrieflyProfile::Load(Json::Parse(R"({"id": "many"})")).id == 0);
  CHECK(BrieflyProfile::Load(Json::Parse("[1]")).id == 0);
}

TEST_CASE_FIXTURE(Account, "the game starts with the player's consent, and with servers that are open") {
  const auto object = SceneObject::Create("page");
  object->Add<AudioSource>();
  object->Add<BGMController>();
  object->Add<UIBinding::RootModelView>();
  auto& page = object->Add<SelectServerPage>();
  int starts = 0;
  page.StartAction = [&] { starts++; };
  const ServerRegion chosen = Tarn::Utils::GetSelectRegion();
  const ServerRegion other = chosen == ServerRegion::China ? ServerRegion::Global : ServerRegion::China;
  auto& state = ServerMgr::InstAC()->ServerStates[chosen];

  GameConfig::Region() = other;
  page.IsAgree = false;
  page.OnTapEnterGame();
  page.IsAgree = true;
  state = ServerState::Maintain;
  page.OnRefresh();
  CHECK(page.FluencyIcon == "Signin_icon_Maintain");
  page.OnTapEnterGame();
  CHECK(starts == 0);
  CHECK(GameConfig::Region() == other);

  state = ServerState::Fluent;
  page.OnTapEnterGame();
  CHECK(starts == 1);
  CHECK(GameConfig::Region() == chosen);
}
