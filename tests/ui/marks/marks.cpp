#include <doctest/doctest.h>

#include "config/CfgDataCollection.h"
#include "config/economy/ResExchangeCfgData.h"
#include "config/planes/PlaneCategory.h"
#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Selection.h"
#include "engine/ui/graphics/Image.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/Heard.h"
#include "tests/engine/ui/Screen.h"
#include "tests/profiles/Account.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/widgets/buttons/TextComponentUtils.h"

using UIMark::MarkManager;

TEST_CASE("red dots are refreshed each second while they are there, or when a page asks") {
  const PageWorld world;
  const TestScreen screen;
  const Heard log;
  PageWorld::Make("AdvancedImage");
  const auto manager = &SceneObject::Create("marks")->Add<MarkManager>();
  const auto add = [&](const char* key, bool inUpdate) {
    const auto button = &AddBox(screen.Root, {100, 100}).Owner();
    button->SetActive(false);
    TestMark& mark = button->Add<TestMark>();
    mark.mainKey = "MainPage";
    mark.subKey = key;
    mark.inUpdate = inUpdate;
    button->SetActive(true);
    return &mark;
  };
  TestMark *broken = add("broken", true), *often = add("task", true), *hidden = add("team", true),
           *asked = add("friend", false);
  hidden->Owner().SetActive(false);
  asked->anchorType = static_cast<UIMark::MarkAnchorPos>(INT_MAX);  // no corner
  world.Wait(2.5f);
  CHECK(broken->Count == 2);
  CHECK(often->Count == 2);
  CHECK(hidden->Count == 0);
  CHECK(asked->Count == 0);
  hidden->Owner().SetActive(true);
  CHECK(hidden->Count == 0);
  world.Wait(1);
  CHECK(hidden->Count == 1);

  manager->RefreshMark("MainPage", "friend");
  manager->RefreshMark("MainPage", "task");
  CHECK(asked->Count == 1);
  CHECK(often->Count == 3);

  SceneObject::Create("icon", &asked->Owner());
  manager->RefreshMark("MainPage", "friend", false);
  const auto dot = asked->Owner().Child(1).Get<Graphic>();
  CHECK_FALSE(dot->Enabled());
  manager->RefreshMark("MainPage", "friend", true);
  CHECK(dot->Enabled());
  CHECK(asked->Count == 1);

  // One that stays does not make the page draw anew.
  Frame::Step();
  const auto canvas = screen.Root->Get<Canvas>();
  const int rebuilds = canvas->Rebuilds();
  manager->RefreshMark("MainPage", "friend", true);
  Frame::Step();
  CHECK(canvas->Rebuilds() == rebuilds);
}

TEST_CASE("what has been seen is remembered for each player") {
  const TestWorld world;
  const auto user = UserProfile::Inst();
  const int player = user->id;
  user->id = 7001;
  const auto prefs = ProfileMgr::LocalUserProfile()->Prefs;
  prefs->SetString("Mark_Clicked", R"({"Store":[5]})");
  const auto manager = &SceneObject::Create("marks")->Add<MarkManager>();
  CHECK(manager->CheckIfMarkClicked("Store", "5"));
  manager->SetMarkClicked("MainPage", "task");
  CHECK(prefs->GetString("Mark_Clicked") == R"({"Store":["5"],"MainPage":["task"]})");

  user->id = 7002;
  const Heard log;
  prefs->SetString("Mark_Clicked", "[broken");
  CHECK_FALSE(manager->CheckIfMarkClicked("MainPage", "task"));
  CHECK(log.Texts.size() == 1);
  manager->SetMarkClicked("MainPage", "team");
  CHECK(prefs->GetString("Mark_Clicked") == R"({"MainPage":["team"]})");

  manager->SetPeriodData("StoreWeek", 23);
  CHECK(manager->CheckIfMarkClicked_Period("StoreWeek", 23));
  CHECK_FALSE(manager->CheckIfMarkClicked_Period("StoreWeek", 24));
  user->id = 7001;
  CHECK(manager->CheckIfMarkClicked("MainPage", "task"));
  CHECK_FALSE(manager->CheckIfMarkClicked_Period("StoreWeek", 23));
  user->id = player;
}

TEST_CASE_FIXTURE(Account, "what has come since the player last looked is new") {
  const auto prefs = ProfileMgr::LocalUserProfile()->Prefs;
  auto& props = CfgDataCollection::Get<StorePropCfgData>()->DataList;
  const auto offer = [&](int id) { props.emplace_back(New<ResExchangeItem>())->id = id; };
  CHECK_FALSE(MarkManager::HasNewPropStore());
  offer(101);
  offer(102);
  CHECK(MarkManager::HasNewPropStore());
  MarkManager::StoreProp();
  CHECK_FALSE(MarkManager::HasNewPropStore());
  props.erase(props.begin());  // for a while
  offer(103);
  CHECK(MarkManager::HasNewPropStore());
  MarkManager::StoreProp();
  offer(101);
  CHECK_FALSE(MarkManager::HasNewPropStore());
  CHECK(prefs->GetString("LastStoreProps") == "[101,102,103]");

  Tell("Repo", R"({"DJ_1": 2, "GMK_1": 1})");
  MarkManager::StoreRepos("DJ_1");
  CHECK(MarkManager::HasNewReposStore());
  MarkManager::StoreRepos("GMK_1");
  CHECK_FALSE(MarkManager::HasNewReposStore());
  CHECK(prefs->GetString("LastStoreRepos") == R"(["DJ_1","GMK_1"])");

  MarkManager::StoreOa("DailyFight", 2);
  CHECK_FALSE(MarkManager::IsNewOa("DailyFight", 2));
  CHECK(MarkManager::IsNewOa("DailyFight", 3));
  MarkManager::StoreOa("GrowFund", 1);
  CHECK(prefs->GetString("LastOA") == R"({"DailyFight":2,"GrowFund":1})");

  prefs->SetString("LastCanChoosePlanes", "[damaged");
  MarkManager::StoreCurrentCanChoosePlanes();
  Tell("OwnerPlanes", "[101, 105]");
  CHECK(MarkManager::HasNewCanChoosePlane(PlaneCategory::None));
  CHECK(MarkManager::HasNewCanChoosePlane(PlaneCategory::A));
  CHECK_FALSE(MarkManager::HasNewCanChoosePlane(PlaneCategory::B));
}

TEST_CASE("a bubble opens beside the control that was tapped, and closes with the next tap") {
  using enum TarnGUI::BubbleDirection;
  const TestScreen screen;
  const PageWorld world;
  const Heard log;
  Button& control = AddBox<Button>(screen.Root, {200, 100}, {300, 100});
  Selection::Set(&control.Owner());
  const auto manager = TarnGUI::BubbleManager::Inst();
  manager->Show("Bubble", Auto);
  const auto page = PageMgr::GetPage("Bubble");
  CHECK(glm::distance(page->Owner().Position(), glm::vec3(2, 1, 0)) < 1e-4f);
  CHECK(page->Param.Get("direction", Auto) == Left);
  world.Wait(0.35f);
  manager->Show("Bubble", Auto);
  world.Wait(0.35f);
  CHECK_FALSE(page->Shown);
  manager->Show("Bubble", Top);
  CHECK(glm::distance(page->Owner().Position(), glm::vec3(3, 1.5f, 0)) < 1e-4f);

  // Another control with the same bubble: it moves there once it has closed.
  world.Wait(0.35f);
  Selection::Set(&AddBox<Button>(screen.Root, {200, 100}, {-300, 0}).Owner());
  manager->Show("Bubble", Right);
  world.Wait(0.1f);
  CHECK(page->Owner().Position().x > 0);
  world.Wait(0.4f);
  CHECK(page->Shown);
  CHECK(glm::distance(page->Owner().Position(), glm::vec3(-2, 0, 0)) < 1e-4f);
}

TEST_CASE("a bubble that still opens closes all the same") {
  const TestScreen screen;
  const PageWorld world;
  const Heard log;
  auto& control = AddBox<Image>(screen.Root, {200, 100}).Owner().Add<Button>();
  control.Clicked += [] { TarnGUI::BubbleManager::Inst()->Show("Bubble", TarnGUI::BubbleDirection::Right); };
  const auto tap = [](glm::vec2 place) {
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
      Input::FeedTouch(5, phase, place);
      Frame::Step(0.02);
    }
  };
  const glm::vec2 middle(960, 540);
  tap(middle);
  REQUIRE(PageMgr::IsPageActice("Bubble"));
  SUBCASE("with a tap beside it") { tap({5, 5}); }
  SUBCASE("with the second tap on its control") { tap(middle); }
  world.Wait(0.7f);
  CHECK_FALSE(PageMgr::IsPageActice("Bubble"));
}

TEST_CASE("a text that is too wide ends in dots, which the next letter leaves room for") {
  const TestScreen screen;
  const Ref<Text> label = &AddBox<Text>(screen.Root, {100, 40});
  const auto cut = [&](const char* text, const char* room) {
    return TextComponentUtils::GetTextEllipsis(label, text, label->PreferredWidth(room) + 0.1f);
  };
  CHECK(cut("ABCDEF", "ABCDEF") == "ABCDEF");
  CHECK(cut("ABCDEF", "ABC") == "AB...");
  CHECK(cut("飞行员名字", "飞行员") == "飞行...");
  CHECK(cut("W", "i") == "...");
}
