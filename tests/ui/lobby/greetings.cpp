#include "core/time/TimeManager.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/lobby/AutoPopPageManager.h"
#include "ui/pages/PageMgr.h"

static constexpr const char* kPages[] = {"PopPage_HelmetOpen", "FirstPayPage", "DailySignPage", "DailyFilexiblePage"};

/// The main page opens: gives the pages that come by themselves. The player closes one each second.
static std::string Visit(Tarn::AutoPopPageManager& queue, int level = 5) {
  std::string opened;
  UserProfile::Inst()->Level = level;
  queue.AutoPop();
  for (int second = 0; second < 6; second++) {
    PageWorld::Wait(1);
    int open = 0;
    for (const char* name : kPages) {
      const auto page = PageMgr::GetPage(name, nullptr, false);
      if (!page || !page->IsOpen()) continue;
      opened += (opened.empty() ? "" : " ") + std::string(name);
      page->Hide();
      open++;
    }
    CHECK(open <= 1);
  }
  return opened;
}

TEST_CASE("pages that greet the player open once a day, one after the other") {
  Account account;
  const PageWorld world;
  auto& queue = SceneObject::Create("MainPage")->Add<Tarn::AutoPopPageManager>();

  account.Tell("GoldenHelmet", R"({"id": 7})");
  queue.PopPageVisMgr("FirstPayPage", true, false);
  CHECK(Visit(queue) == "PopPage_HelmetOpen DailySignPage DailyFilexiblePage");
  queue.PopPageVisMgr("FirstPayPage", false, false);
  CHECK(Visit(queue).empty());

  account.Wait(Tarn::TimeManager::SecondsPerDay);
  queue.PopPageVisMgr("FirstPayPage", false, false);
  CHECK(Visit(queue) == "FirstPayPage DailySignPage DailyFilexiblePage");
}

TEST_CASE("newcomers meet one page after each battle, the gift first") {
  Account account;
  const PageWorld world;
  for (const char* page : {"DailySignPage", "DailyFilexiblePage", "FirstPayPage"}) {
    const auto main = SceneObject::Create("MainPage");
    auto& queue = main->Add<Tarn::AutoPopPageManager>();
    if (page == std::string("FirstPayPage")) queue.PopPageVisMgr(page, false, true);
    CHECK(Visit(queue, 2) == page);
    CHECK(Visit(queue, 2).empty());  // he has only been in the shop
    Destroy(main);
  }
}
