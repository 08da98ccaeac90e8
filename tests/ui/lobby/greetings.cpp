#include "core/time/TimeManager.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "tests/profiles/Account.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/lobby/AutoPopPageManager.h"
#include "ui/pages/PageMgr.h"

static constexpr const char* kPages[] = {"PopPage_HelmetOpen", "FirstPayPage", "DailySignPage", "DailyFilexiblePage"};

/// The main page opens: gives the pages that come by themselves. The player closes one each second.
static std::string Visit(Tarn::AutoPopPageManager& queue) {
  std::string opened;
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
  queue.PopPageVisMgr("FirstPayPage", 1, false);
  CHECK(Visit(queue) == "PopPage_HelmetOpen DailySignPage DailyFilexiblePage");
  queue.PopPageVisMgr("FirstPayPage", 0, false);
  CHECK(Visit(queue).empty());

  account.Wait(Tarn::TimeManager::SecondsPerDay);
  queue.PopPageVisMgr("FirstPayPage", 0, false);
  CHECK(Visit(queue) == "FirstPayPage DailySignPage DailyFilexiblePage");

  account.Wait(Tarn::TimeManager::SecondsPerDay);
  PageMgr::ShowPopPage("DailySignPage");  // the player opens it himself
  CHECK(Visit(queue) == "DailySignPage DailyFilexiblePage");
}

TEST_CASE("newcomers are led to their first battle before anything greets them") {
  Account account;
  const PageWorld world;
  auto& queue = SceneObject::Create("MainPage")->Add<Tarn::AutoPopPageManager>();
  for (const char* page : kPages) queue.PopPageVisMgr(page, 0, true);
  TutorialMgr::LoadRecordData("{}");
  CHECK(Visit(queue).empty());
  PageMgr::ShowPopPage("DailySignPage");  // the player looks there himself
  PageWorld::Wait(1);
  PageMgr::Hide("DailySignPage");
  PageWorld::Wait(1);
  TutorialMgr::LoadRecordData(R"({"T1": 1})");
  CHECK(Visit(queue) == "PopPage_HelmetOpen FirstPayPage DailyFilexiblePage");
}
