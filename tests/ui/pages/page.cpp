#include <doctest/doctest.h>

#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/object/Clock.h"
#include "engine/ui/controls/Button.h"
#include "tests/Heard.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/pages/PageCache.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageTweener.h"

using enum PageType;

TEST_CASE("pages open and close as they are asked to, whenever that is") {
  struct Case {
    PageType type;
    const char* requests;  // show, hide; "." waits a part of the tween, "-" longer than it takes
    const char* happens;   // after the first opening has begun
    bool isOpen;
  };
  const Case cases[] = {
      {PopPage, "s-h-", "open closes closed", false},
      {PopPage, "s-s-", "open refresh", true},
      {PopPage, "s-h-s-", "open closes closed refresh opens2 open", true},
      // while it opens
      {PopPage, "s.s-", "open", true},
      {PopPage, "s.h--", "open", true},
      {BasePage, "s.h--", "open closes closed", false},
      {BlockPage, "s.h--", "open closes closed", false},
      {BlockPage, "sh--", "open closes closed", false},
      {BasePage, "s.hs--", "refresh open", true},
      // while it closes
      {PopPage, "s-h.h-", "open closes closed", false},
      {PopPage, "s-h.s--", "open closes closed refresh opens2 open", true},
      {BlockPage, "s-h.ss--", "open closes closed refresh opens3 open", true},
      {BasePage, "s-h.sh--", "open closes closed", false},
  };
  for (const Case& c : cases) {
    CAPTURE(c.requests);
    CAPTURE(static_cast<int>(c.type));
    const PageWorld world;
    int shows = 0;
    for (const char request : std::string_view(c.requests)) {
      if (request == 's') PageMgr::Show("A", c.type, PageParam::Hash("n", ++shows));
      if (request == 'h') PageMgr::Hide("A");
      if (request == '.') world.Wait(0.1f);
      if (request == '-') world.Wait(0.35f);
      if (shows == 1 && request == 's') CHECK(TestPage::Read() == "create refresh opens1");
    }
    CHECK(TestPage::Read() == c.happens);
    CHECK(PageMgr::IsPageActice("A") == c.isOpen);
  }
}

TEST_CASE("the buttons of a pop-up work while it is open, not on its way in or out") {
  const PageWorld world;
  const auto page = PageMgr::ShowPopPage("A");
  auto& button = SceneObject::Create("buy", &page->Owner())->Add<Button>();
  int bought = 0;
  button.Clicked += [&] { bought++; };
  world.Wait(0.35f);
  button.Submit();
  page->Hide();
  button.Submit();
  CHECK(bought == 1);
  world.Wait(0.35f);
  PageMgr::ShowPopPage("A");
  button.Submit();
  CHECK(bought == 1);
  world.Wait(0.35f);
  button.Submit();
  CHECK(bought == 2);
}

TEST_CASE("a page hears the news, and repeats what it wants, until it closes") {
  const PageWorld world;
  const auto hears = [] {
    TestPage::Read();
    Messenger::Broadcast("News");
    return TestPage::Read();
  };
  for (int i = 0; i < 2; i++) {
    const auto page = PageMgr::ShowPopPage("A");
    CHECK(hears() == "news");
    page.As<TestPage>()->RepeatNews();
    world.Wait(0.35f);
    CHECK(TestPage::Read() == "news news open");
    page->Hide();
    page.As<TestPage>()->RepeatNews();  // an answer of the server comes late
    CHECK(hears() == "");
    world.Wait(0.35f);
    CHECK(TestPage::Read() == "closed");
  }
  const auto open = PageMgr::ShowPopPage("A");
  DestroyNow(Ref(&open->Owner()));
  CHECK_THROWS(Messenger::Broadcast("News", MessengerMode::RequireListener));  // nobody is left
}

TEST_CASE("a page never hangs") {
  const PageWorld world;

  SUBCASE("when its tweener goes while it opens, or is off") {
    const auto page = PageMgr::ShowPopPage("A");
    DestroyNow(page->Get<PageTweener>());
    world.Wait(0.05f);
    CHECK(page->IsFinishedBringIn());
    page->Hide();
    CHECK_FALSE(page->Shown);

    const auto other = PageMgr::ShowPopPage("B");
    other->Get<PageTweener>()->SetEnabled(false);
    world.Wait(0.05f);
    CHECK(other->IsFinishedBringIn());
  }
  SUBCASE("when it fails") {
    const Heard log;
    for (const char* hook : {"create", "opens", "closes", "closed"}) {
      TestPage::Fails = hook;
      const auto page = PageMgr::ShowPopPage(hook);
      world.Wait(0.35f);
      CHECK(page->IsFinishedBringIn());
      page->Hide();
      world.Wait(0.35f);
      CHECK_FALSE(page->Shown);
    }
  }
  SUBCASE("when its time stands still") {
    Clock::Scale = 0;
    const auto page = PageMgr::ShowPopPage("A");
    world.Wait(0.35f);
    Clock::Scale = 1;
    CHECK(page->IsFinishedBringIn());
    CHECK(page->Get<CanvasGroup>()->Alpha == 1);
  }
}

TEST_CASE("a page that is destroyed while it is open still runs its hooks, once") {
  const PageWorld world;
  struct Case {
    float opens, closes;  // for so long
    const char* happens;
  };
  for (const Case& c : {Case{0.1f, 0, "closes closed"}, Case{0.35f, 0, "closes closed"}, Case{0.35f, 0.1f, "closed"}}) {
    const auto page = PageMgr::ShowPopPage("A" + std::to_string(c.opens + c.closes));
    world.Wait(c.opens);
    if (c.closes > 0) page->Hide();
    world.Wait(c.closes);
    TestPage::Read();
    DestroyNow(Ref<SceneObject>(&page->Owner()));
    CHECK(TestPage::Read() == c.happens);
  }
}

TEST_CASE("parameters add up until they are taken back") {
  const PageWorld world;
  const auto page = PageMgr::ShowPopPage("A", PageParam::Hash("a", 1, "b", 2));
  world.Wait(0.35f);
  PageMgr::ShowPopPage("A", PageParam::Hash("c", 3, "a", Value()));
  CHECK(Json::Write(page->Param) == R"({"b":2,"c":3})");
}

TEST_CASE("the page manager keeps one page of each name, and the order in which they are drawn") {
  const PageWorld world;
  const auto names = [] {
    std::string all;
    for (const auto& child : PageMgr::UIParent()->Children()) {
      if (child->ActiveSelf()) all += child->Name;
    }
    return all;
  };
  const auto first = PageMgr::ShowBasePage("A");
  PageMgr::ShowPopPage("P");
  PageMgr::ShowPopPage("Q");
  PageMgr::ShowPopPage("P");
  CHECK(names() == "AQP");
  PageMgr::ShowBasePage("B");  // "A" still opens
  world.Wait(0.35f);
  world.Wait(0.35f);
  CHECK(names() == "B");
  PageMgr::ShowPopPage("P");
  PageMgr::ShowBasePage("B");
  CHECK(names() == "BP");
  CHECK(PageMgr::ShowBasePage("A") == first);

  PageMgr::ShowBlockPage("Cover");
  world.Wait(0.35f);
  PageMgr::HideAllPopPage();
  world.Wait(0.35f);
  CHECK(names() == "A");
  CHECK(PageMgr::IsPageActice("Cover"));

  SUBCASE("also pages that stand in the scene, and those made in advance") {
    const auto placed = SceneObject::Create("Placed", FindObject("Canvas"));
    placed->Add<UIBinding::RootModelView>();
    placed->Add<TestPage>();
    CHECK(PageMgr::Hide("Placed") == placed->Get<TestPage>());
    CHECK_FALSE(PageMgr::Hide("Nobody"));

    PageMgr::PreLoadPage("Later");
    CHECK_FALSE(PageMgr::IsPageActice("Later"));
    const auto later = PageMgr::ShowPopPage("Later");
    world.Wait(0.35f);
    CHECK(later->Get<CanvasGroup>()->Alpha == 1);
  }
  SUBCASE("a template without a page is removed again") {
    const Heard log;
    PageWorld::Make("CanvasGroup");
    CHECK_FALSE(PageMgr::ShowPopPage("Wrong"));
    CHECK_FALSE(PageMgr::UIParent()->Find("Wrong"));
  }
  SUBCASE("a page that was destroyed is made anew") {
    const Heard log;
    DestroyNow(Ref<SceneObject>(&first->Owner()));
    CHECK_FALSE(PageMgr::IsPageActice("A"));
    CHECK(PageMgr::ShowBasePage("A"));
    CHECK(log.Texts.size() == 1);
    PageCache::Inst()->Unload();
    CHECK(names().empty());
  }
}

TEST_CASE("pop-ups close with the page that they lie above, also those that still open") {
  const PageWorld world;
  const auto below = PageMgr::ShowBasePage("A");
  const auto open = PageMgr::ShowPopPage("P");
  world.Wait(0.35f);
  const auto opens = PageMgr::ShowPopPage("Q"), ends = PageMgr::ShowPopPage("R");
  ends->HideOnceOpen();
  ends->Hide();  // takes nothing back
  PageMgr::ShowBasePage("A");
  world.Wait(0.7f);
  CHECK((open->Shown && opens->Shown));
  CHECK_FALSE(ends->Shown);
  PageMgr::ShowPopPage("R");
  PageMgr::ShowBasePage("B");
  const auto above = PageMgr::ShowPopPage("S");
  world.Wait(0.7f);
  CHECK_FALSE((below->Shown || open->Shown || opens->Shown || ends->Shown));
  PageMgr::ShowBasePage("S");  // from now on it lies below the others itself
  CHECK(above->IsOpen());
}

TEST_CASE("a page shows one of its tabs at a time") {
  const PageWorld world;
  const auto tab = PageMgr::ShowBaseTabPage("Shop", "Planes", PageParam::Hash("n", 1));
  const auto shop = tab->ParentPage.Get();
  CHECK(shop->PageName == "Shop");
  world.Wait(0.35f);
  const auto next = shop->ShowTabPage("Coats");
  world.Wait(0.35f);
  CHECK_FALSE(tab->Shown);
  CHECK(next->Shown);
  CHECK(shop->ShowTabPage("Coats") == next);
  shop->Hide();
  CHECK_FALSE(shop->ShowTabPage("Planes"));  // a tap that comes too late
  world.Wait(0.35f);
  CHECK_FALSE(next->Shown);
  CHECK_FALSE(tab->Shown);
}

TEST_CASE("a tab page that still opens closes all the same when it is left") {
  const PageWorld world;
  const auto first = PageMgr::ShowBaseTabPage("Shop", "Planes");
  const auto shop = first->ParentPage.Get();
  world.Wait(0.1f);
  const auto second = shop->ShowTabPage("Coats");
  const auto isShown = [&] { return std::pair(first->Shown, second->Shown); };

  SUBCASE("for another one") {
    world.Wait(0.7f);
    CHECK(isShown() == std::pair(false, true));
  }
  SUBCASE("unless the player comes back to it") {
    world.Wait(0.05f);
    shop->ShowTabPage("Planes");
    world.Wait(0.7f);
    CHECK(isShown() == std::pair(true, false));
    CHECK(first->IsOpen());
  }
  SUBCASE("with its page") {
    world.Wait(0.15f);
    shop->Hide();
    world.Wait(0.7f);
    CHECK(isShown() == std::pair(false, false));
    CHECK_FALSE(second->Owner().ActiveSelf());
  }
}
