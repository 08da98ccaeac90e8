#include <doctest/doctest.h>

#include "engine/asset/Json.h"
#include "engine/object/Frame.h"
#include "engine/object/Scene.h"
#include "hangar/CameraCloseUp.h"
#include "tests/Heard.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/pages/BlockPage.h"
#include "ui/pages/BottomToastPage.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PopPage_InfoWithPoints.h"

using namespace TarnGUI;

TEST_CASE("only the answer that was tapped in the open dialog runs, once it has closed") {
  using Tap = void (ConfirmPage::*)();
  struct Case {
    int buttons;
    std::vector<std::pair<float, Tap>> taps;  // none hides the page from outside; the seconds before it
    const char* runs;
  };
  const auto left = &ConfirmPage::OnTapLeftBtn, right = &ConfirmPage::OnTapRightBtn;
  const auto close = &ConfirmPage::OnTapClose, center = &ConfirmPage::OnTapCenterBtn;
  const Case cases[] = {
      {2, {{0.35f, left}}, "left"},
      {2, {{0.35f, right}}, "right"},
      {2, {{0.35f, close}}, ""},
      {2, {{0.35f, nullptr}}, ""},
      {2, {{0.1f, right}, {0.35f, nullptr}}, ""},   // while it opens
      {2, {{0.35f, left}, {0.1f, right}}, "left"},  // while it closes
      {2, {{0.35f, nullptr}, {0.1f, right}}, ""},
      {1, {{0.35f, center}}, "center"},
      {1, {{0.35f, close}}, ""},
      {1, {{0.35f, nullptr}}, "center"},
  };
  const PageWorld world;
  PageWorld::Make("ConfirmPage");
  for (const Case& c : cases) {
    CAPTURE(&c - cases);
    std::string ran;
    const auto note = [&](const char* name) { return Action<>([&ran, name] { ran += name; }); };
    if (c.buttons == 1) {
      ConfirmPage::Show("A", "B", "C", note("center"));
    } else {
      ConfirmPage::Show("A", "B", "L", note("left"), "R", note("right"));
    }
    const auto page = PageMgr::GetPage("ConfirmPage").As<ConfirmPage>();
    CHECK(page->BtnNum == c.buttons);
    for (const auto& [seconds, tap] : c.taps) {
      world.Wait(seconds);
      tap ? (page.Get()->*tap)() : page->Hide();
      CHECK(ran == "");
    }
    world.Wait(0.35f);
    CHECK_FALSE(page->Shown);
    CHECK(ran == c.runs);
  }
}

TEST_CASE("a dialog that is destroyed runs nothing, and one that may not be left waits for an answer") {
  const PageWorld world;
  PageWorld::Make("ConfirmPage");
  int runs = 0;
  ConfirmPage::Show(
      "A", "B", "L", nullptr, "R", [&] { runs++; }, true, false);
  const auto page = PageMgr::GetPage("ConfirmPage").As<ConfirmPage>();
  world.Wait(0.35f);
  page->OnTapClose();
  world.Wait(0.35f);
  CHECK(page->Shown);
  page->OnTapRightBtn();
  world.Wait(0.1f);
  DestroyNow(Ref<SceneObject>(&page->Owner()));
  CHECK(runs == 0);
}

TEST_CASE("the next dialog is opened by the answer to the last one") {
  const PageWorld world;
  PageWorld::Make("ConfirmPage");
  ConfirmPage::Show("First", "", "", nullptr, "Go on", [] { ConfirmPage::Show("Second", "", "Ok", nullptr); });
  const auto page = PageMgr::GetPage("ConfirmPage").As<ConfirmPage>();
  CHECK(page->LeftBtnTxt == "Cancel");  // no button is without a text
  world.Wait(0.35f);
  page->OnTapRightBtn();
  world.Wait(0.6f);
  CHECK(page->IsOpen());
  CHECK(page->Title == "Second");
  CHECK(page->BtnNum == 1);
  CHECK(page->CenterBtnTxt == "Ok");
}

TEST_CASE("dialogs that come together are answered one after the other, and by nobody but the player and who asked") {
  const PageWorld world;
  PageWorld::Make("ConfirmPage");
  std::string heard;
  const auto ask = [&](const char* title, bool cancelable) {
    const auto answer = [&heard](std::string word) { return Action<>([&heard, word] { heard += word + " "; }); };
    ConfirmPage::Show(title, "", "No", answer("no"), "Yes", answer(title), true, cancelable);
  };
  const auto tell = [] { ConfirmPage::Show("Lost", "", "Ok", nullptr); };
  ask("Quit?", true);
  const auto page = PageMgr::GetPage("ConfirmPage").As<ConfirmPage>();
  const auto next = [&] {
    world.Wait(0.7f);
    return page->IsOpen() ? page->Title.Value : "";
  };
  tell();  // still while the first one opens
  tell();
  world.Wait(0.35f);
  ask("Retry?", false);
  ask("Buy?", true);
  CHECK(next() == "Quit?");
  PageMgr::HideAllPopPage();  // both questions were about what lay below
  CHECK(next() == "Lost");
  PageMgr::HideAllPopPage();
  CHECK(next() == "Lost");
  page->OnTapCenterBtn();
  CHECK(next() == "Retry?");
  PageMgr::HideAllPopPage();
  ask("Exchange?", true);
  ask("Buy?", true);
  CHECK(next() == "Retry?");
  ConfirmPage::TakeBack("Exchange?");
  page->OnTapRightBtn();
  CHECK(next() == "Buy?");
  CHECK(heard == "Retry? ");
  PageWorld::Make("TestPage");
  PageMgr::ShowPopPage("Other");  // by itself
  CHECK(page->Owner().SiblingIndex() == PageMgr::UIParent()->ChildCount() - 1);
  ConfirmPage::TakeBack("Buy?");
  CHECK(next() == "");
  CHECK(heard == "Retry? ");
}

TEST_CASE("a cover forgets what it was told") {
  const PageWorld world;
  PageWorld::Make("BlockPage");
  const auto page = PageMgr::ShowBlockPage("BlockPage", PageParam::Hash("CircleActive", false)).As<BlockPage>();
  CHECK_FALSE(page->CircleActive);
  world.Wait(0.35f);
  page->Hide();
  world.Wait(0.35f);
  PageMgr::ShowBlockPage("BlockPage");
  CHECK(page->CircleActive);
}

TEST_CASE("pages stay covered until nobody waits any more") {
  const auto usual = Scenes::Source;
  Scenes::Source = [](std::string_view) { return [] { return std::vector<Ref<SceneObject>>(); }; };
  Scenes::Load("Level2");
  Frame::Step();
  const PageWorld world;
  PageWorld::Make("BlockPage");
  PageHepler::SetInputEnabled(false);
  PageHepler::SetInputEnabled(false);
  PageHepler::SetInputEnabled(true);
  world.Wait(0.35f);
  CHECK(PageMgr::IsPageActice("BlockPage"));
  PageHepler::SetInputEnabled(true);
  world.Wait(0.35f);
  CHECK_FALSE(PageMgr::IsPageActice("BlockPage"));
  Scenes::Source = usual;
}

TEST_CASE("a toast stays for a while, and makes way for the next one") {
  const PageWorld world;
  PageWorld::Make("BottomToastPage");
  const auto page = PageMgr::ShowPopPage("BottomToastPage").As<BottomToastPage>();
  page->msgTrans = SceneObject::Create("text", &page->Owner());
  const auto y = [&] { return page->msgTrans->LocalPosition().y; };
  page->DisplayMsg("First");
  world.Wait(5);
  CHECK(y() == 88);
  page->DisplayMsg("Second");
  CHECK(y() == -100);
  world.Wait(5.4f);
  CHECK(y() == 88);
  world.Wait(1.5f);
  CHECK(y() == -100);
  CHECK_FALSE(page->Shown);
}

TEST_CASE("a list of points has a row for each line") {
  const PageWorld world;
  PageWorld::Make("PopPage_InfoWithPoints");
  const auto show = [](const char* text) {
    return PageMgr::ShowPopPage("A", PageParam::Hash("title", "T", "msg", text)).As<PopPage_InfoWithPoints>();
  };
  const auto page = show("one\n\nthree");
  CHECK(page->MsgList.Count() == 3);
  world.Wait(0.35f);
  page->Hide();
  world.Wait(0.35f);
  show("only");
  REQUIRE(page->MsgList.Count() == 1);
  CHECK(page->MsgList.GetItem(0)->Msg == "only");
}

TEST_CASE("pages are reached by number, and led back from") {
  const PageWorld world;
  const Heard log;
  const auto open = [] {
    std::string names;
    for (const auto& child : PageMgr::UIParent()->Children()) {
      const auto page = child->Get<AbstractPage>();
      if (page->Shown) names += page->PageName + Json::Write(page->Param) + " ";
    }
    return names;
  };
  const std::pair<int, const char*> ways[] = {
      {1002, "MainPage{} DailySignPage{} "},    {1005, "MainPage{} "},
      {1002, "MainPage{} DailySignPage{} "},    {1023, "MainPage{} "},  // a newcomer has no refits yet
      {1016, R"(HypermarketPage{"Index":4} )"}, {1026, R"(ChatPage{"BtnId":2} )"},
      {1036, R"(ChatPage{"BtnId":2} )"},
  };
  for (const auto& [number, pages] : ways) {
    PageHepler::RedircetToPage(number);
    world.Wait(0.35f);
    world.Wait(0.35f);
    CHECK(open() == pages);
  }
  CHECK(PageHepler::IsMainPageCovered());

  PageHepler::RedircetToBasePage("TaskPage", "WeaponPage");
  world.Wait(0.7f);
  CHECK(open() == R"(TaskPage{"fromBasePage":"WeaponPage"} )");
  PageHepler::ReturnToPage("WeaponPage");
  world.Wait(0.7f);
  CHECK(open() == "WeaponPage{} ");
  PageHepler::ReturnToPage("");
  world.Wait(0.7f);
  CHECK(open() == "MainPage{} ");
  CHECK_FALSE(PageHepler::IsMainPageCovered());
}

TEST_CASE("the camera behind the pages stays on when the next page wants it, too") {
  const TestWorld world;
  const Heard log;
  const auto camera = SceneObject::Create("camera");
  camera->Add<CameraCloseUp>();
  PageHepler::ActiveCamera3D(false);
  PageHepler::ActiveCamera3D(true);
  PageWorld::Wait(0.3f);
  CHECK(camera->Active());
  PageHepler::ActiveCamera3D(false);
  CHECK(camera->Active());
  PageWorld::Wait(0.3f);
  CHECK_FALSE(camera->Active());
}
