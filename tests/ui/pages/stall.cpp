#include <doctest/doctest.h>

#include "core/content/Loader.h"
#include "engine/input/Input.h"
#include "engine/object/Frame.h"
#include "engine/ui/text/Text.h"
#include "server/player/UserProfile.h"
#include "tests/ContentFolder.h"
#include "tests/SmallPicture.h"
#include "tests/engine/ui/Screen.h"
#include "tests/ui/pages/StallPage.h"
#include "text/I18N.h"
#include "ui/pages/GeneralBubble.h"
#include "ui/pages/PageMgr.h"
#include "ui/shop/HypermarketPage.h"

namespace fs = std::filesystem;
using namespace TarnGUI;

void StallPage::OnCreate() {
  for (const char* money : {"diamond", "gold"}) {
    const auto row = UIBindingHelper::GetItem(Money.Count(), Money);
    row->Init(money, true);
    row->Active = true;
    row->fromBasePage = "StallPage";
  }
  for (const char* tab : {"Plane", "Coat"}) UIBindingHelper::GetItem(Tabs.Count(), Tabs)->BindButtonId(tab);
  Tabs.OnItemSelect += {this, &StallPage::Choose};
  Choose(Tabs.GetItem(0));
}
void StallPage::OnBringIn() {
  for (const auto& row : Money.Items()) row->Refresh();
}
void StallPage::Choose(Ref<ItemContext> chosen) {
  for (const auto& tab : Tabs.Items()) tab->BtnActive = tab == chosen;
}

/// The page, made of the pieces that the game has for all pages.
struct Stall : ContentFolder, TestScreen {
  Stall() {
    const fs::path content = fs::path(__FILE__).parent_path() / "../../../content/ui", own = root / "content/ui";
    fs::create_directories(own / "prefabs");
    fs::copy(content / "pieces", own / "pieces", fs::copy_options::recursive);
    fs::copy(content / "theme.json", own / "theme.json");
    for (const char* name : {"ResItem", "TabRowBtn", "GeneralBubble"}) {
      const std::string file = std::string(name) + ".template.json";
      fs::copy(content / "prefabs/common" / file, own / "prefabs" / file);
    }
    for (const char* name : {"Sign_ArrowLeft", "Sign_Plus", "Res_Box", "Icon_Gold", "Icon_Diamond", "Tab", "Tab_On",
                             "Mark", "Bubble", "Bubble_Arrow"}) {
      Write("ui/sprites/" + std::string(name) + ".png", SmallPicture());
    }
    Write("ui/textures/Back.png", SmallPicture());
    Write("bundles.json", R"({"bundles": [{"name": "ui/sprites"}, {"name": "ui/textures"},
        {"name": "ui/prefabs", "needs": ["ui/sprites", "ui/textures"]}]})");
    Write(
        "ui/prefabs/StallPage.template.json",
        R"({"use": "PageFrame", "name": "StallPage", "with": {"title": "Stall", "money": "Money"}, "parts": [{"is": "StallPage"}],
              "children": [{"use": "TabRow", "name": "Tabs", "with": {"path": "Tabs"}}]})");
    Write(
        "ui/prefabs/HypermarketPage.template.json",
        R"({"name": "HypermarketPage", "rect": "fill", "parts": [{"is": "RootModelView"}, {"is": "HypermarketPage"}]})");
    for (const std::string& refused : Pack()) FAIL(refused);
    Load();
    I18N::LoadLanguage(
        LanguageDictionary{{"Store_Plane", "Planes"}, {"Store_Coat", "Coats"}, {"TapTipGoldTitle", "Gold"}});
    PageMgr::SetUIParent(Root);
  }

  static void Wait(float seconds) {
    for (float t = 0; t < seconds; t += 0.05f) Frame::Step(0.05);
  }
  Ref<SceneObject> At(const char* path) const { return PageMgr::GetPage("StallPage")->Owner().Find(path); }
  std::string TextAt(const char* path) const { return At(path)->Get<Text>()->Content; }
  void Tap(const char* path) const {
    const glm::vec2 place = Eye->WorldToScreen(At(path)->Position());
    for (const auto phase : {TouchPhase::Began, TouchPhase::Ended}) {
      Input::FeedTouch(1, phase, place);
      Frame::Step(0.05);
    }
  }
};

TEST_CASE("a page has tabs with red dots, and a bar of money that leads to the shop") {
  const Stall stall;
  UserProfile::Inst()->Gold = 1500;
  const auto page = PageMgr::ShowBasePage("StallPage").As<StallPage>();
  REQUIRE(page);
  stall.Wait(0.4f);

  CHECK(stall.TextAt("Top/ResList/ResItem_1/Amount") == "1,500");
  UserProfile::Inst()->Gold = 20;
  page->Money.GetItem(1)->Refresh();
  stall.Wait(0.4f);
  CHECK(stall.TextAt("Top/ResList/ResItem_1/Amount") != "1,500");  // it counts
  stall.Wait(3);
  CHECK(stall.TextAt("Top/ResList/ResItem_1/Amount") == "20");
  page->Money.GetItem(0)->Active = false;
  CHECK_FALSE(stall.At("Top/ResList/ResItem_0")->Active());

  CHECK(stall.TextAt("Body/Tabs/TabRowBtn_1/Off/Text") == "Coats");
  CHECK_FALSE(stall.At("Body/Tabs/TabRowBtn_1/New")->Active());
  page->Tabs.GetItem(1)->MarkVisible = true;
  CHECK(stall.At("Body/Tabs/TabRowBtn_1/New")->Active());
  stall.Tap("Body/Tabs/TabRowBtn_1");
  CHECK(stall.At("Body/Tabs/TabRowBtn_1/Check")->Active());
  CHECK_FALSE(stall.At("Body/Tabs/TabRowBtn_0/Check")->Active());

  stall.Tap("Top/ResList/ResItem_1/Icon");
  const auto bubble = PageMgr::GetPage("GeneralBubble", nullptr, false).As<GeneralBubble>();
  REQUIRE(bubble);
  CHECK(bubble->Title == "Gold");
  stall.Tap("Top/ResList/ResItem_1/Plus");
  const auto shop = PageMgr::GetPage("HypermarketPage", nullptr, false);
  REQUIRE(shop);
  CHECK(shop->Param["Index"] == 6);
  CHECK(shop->Param["fromBasePage"] == "StallPage");
}
