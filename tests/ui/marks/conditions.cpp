#include "activities/GoldenHelmetProfile.h"
#include "core/time/TimeManager.h"
#include "engine/object/Clock.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/profiles/Account.h"
#include "tests/ui/pages/TestPage.h"
#include "ui/marks/ButtonMarks.h"
#include "ui/marks/MarkManager.h"

using UIMark::MarkManager;

TEST_CASE_FIXTURE(Account, "rewards of the season pass wait for those who have reached them") {
  struct Case {
    const char* Record;
    bool Reward, Task;
  };
  for (const Case& c : {
           Case{R"({"sc": 500, "task": {"1": 5}})", false, false},  // no season yet
           Case{R"({"id": 7})", true, false}, Case{R"({"id": 7, "recLev": {"1": 1}})", false, false},
           Case{R"({"id": 7, "recLev": {"1": 1}, "ti": 1})", true, false},
           Case{R"({"id": 7, "recLev": {"1": 3}, "ti": 1, "sc": 99})", false, false},
           Case{R"({"id": 7, "recLev": {"1": 3}, "ti": 1, "sc": 100})", true, false},
           Case{R"({"id": 7, "recLev": {"1": 3, "2": 1}, "ti": 1, "sc": 100})", false, false},  // no golden one there
           Case{R"({"id": 7, "recLev": {"1": 1}, "task": {"1": 5}})", false, true},
           Case{R"({"id": 7, "recLev": {"1": 1}, "task": {"1": -5}})", false, false},  // the score was taken
           Case{R"({"id": 7, "recLev": {"1": 1}, "task": {"2": 3}})", false, false},   // only with a ticket
           Case{R"({"id": 7, "recLev": {"1": 3}, "task": {"2": 3}, "ti": 1})", false, true},
           Case{R"({"id": 7, "recLev": {"1": 1}, "task": {"3": 1}})", false, false},  // opens next week
       }) {
    CAPTURE(c.Record);
    ProfileMgr::Get<GoldenHelmetProfile>()->LoadProfile(c.Record);
    CHECK(MarkManager::MarkVisible_HelmetReward() == c.Reward);
    CHECK(MarkManager::MarkVisible_HelmetTask() == c.Task);
  }

  ProfileMgr::Get<GoldenHelmetProfile>()->LoadProfile(R"({"id": 7, "ti": 1, "task": {"2": 3}})");
  CHECK(MarkManager::MarkVisible_HelmetTaskExceptMe(1, false));
  CHECK_FALSE(MarkManager::MarkVisible_HelmetTaskExceptMe(2, false));
  CHECK_FALSE(MarkManager::MarkVisible_HelmetTaskExceptMe(2, true));
  CHECK(MarkManager::MarkVisible_HelmetTaskExceptMe(3, true));
}

TEST_CASE_FIXTURE(Account, "what is done in a day, and on the way up, has rewards that wait") {
  struct Case {
    const char *Key, *Record;
    bool Waits;
    bool (*IsVisible)();
  };
  for (const Case& c : {
           Case{"DailyTask", R"({"tm": 1700000000, "slots": {"2": {"id": 31, "cur": 4}}})", false,
                &MarkManager::MarkVisible_DailyTask},
           Case{"DailyTask", R"({"tm": 1700000000, "slots": {"2": {"id": 31, "cur": 5}}})", true,
                &MarkManager::MarkVisible_DailyTask},
           Case{"DailyTask",
                R"({"tm": 1700000000, "slots": {"2": {"id": 31, "cur": 5, "rcv": 9}, "3": {"id": 99, "cur": 5}}})",
                false, &MarkManager::MarkVisible_DailyTask},
           Case{"ScoreBox", R"({"sc": 19, "box": {"1": {}, "99": {}}})", false, &MarkManager::MarkVisible_DailyTask},
           Case{"ScoreBox", R"({"sc": 20, "box": {"1": {}}})", true, &MarkManager::MarkVisible_DailyTask},
           Case{"ScoreBox", R"({"sc": 20, "box": {"1": {"rcv": 1}}})", false, &MarkManager::MarkVisible_DailyTask},
           Case{"GrowUp", "[]", true, &MarkManager::MarkVisible_GrowUp},
           Case{"GrowUp", R"(["1"])", false, &MarkManager::MarkVisible_GrowUp},
       }) {
    CAPTURE(c.Record);
    Tell(c.Key, c.Record);
    CHECK(c.IsVisible() == c.Waits);
  }
  UserProfile::Inst()->Level = 9;
  CHECK(MarkManager::MarkVisible_GrowUp());
}

TEST_CASE_FIXTURE(Account, "event modes are new each week, a group's page each day") {
  const auto marks = &SceneObject::Create("marks")->Add<MarkManager>();
  const auto clock = Tarn::TimeManager::Inst();
  clock->ResetServerTime(DateTime(2023, 11, 14, 12, 0, 0).ToUnix() * 1000);  // a Tuesday: two modes are open
  CHECK(MarkManager::MarkVisible_Act());
  const int week = clock->WeekOfYear(clock->ClientTrustyNowTime());
  for (const char* mode : {"ActSC", "ActBDB"}) {
    CHECK(MarkManager::MarkVisible_Act());
    marks->SetPeriodData(mode, week);
  }
  CHECK_FALSE(MarkManager::MarkVisible_Act());

  CHECK(MarkManager::MarkVisible_Group());
  MarkManager::SetGameGroupChecked();
  CHECK_FALSE(MarkManager::MarkVisible_Group());
  Wait(Tarn::TimeManager::SecondsPerDay);
  CHECK(MarkManager::MarkVisible_Group());
  Wait(7 * Tarn::TimeManager::SecondsPerDay);
  CHECK(MarkManager::MarkVisible_Act());
}

TEST_CASE_FIXTURE(Account,
                  "frames are new until the player has looked at them, those for VIPs once more when he is one") {
  const auto marks = &SceneObject::Create("marks")->Add<MarkManager>();
  CHECK(MarkManager::MarkAvatarBox());
  marks->SetMarkClicked("AvatarBox", "2001");
  CHECK_FALSE(MarkManager::MarkAvatarBox());
  Tell("Vip", 1'800'000'000);
  CHECK(MarkManager::MarkAvatarBox());
  marks->SetMarkVipClicked("AvatarBox", "2001");
  CHECK_FALSE(MarkManager::MarkAvatarBox());
  for (const int until : {0, 1'800'000'000}) {
    Tell("Vip", until);
    CHECK(MarkManager::MarkAvatarBox() == (until > 0));
  }
}

TEST_CASE("dots on buttons stay away during the first lessons, and go with a tap") {
  Account account;
  const PageWorld world;
  PageWorld::Make("AdvancedImage");
  const auto marks = &SceneObject::Create("marks")->Add<MarkManager>();
  const auto button = SceneObject::Create("button");
  auto& mark = button->Add<UIMark::Mark_MainTeam>();
  account.Tell("TutorialStage", "{}");
  mark.Refresh();
  CHECK_FALSE(mark.IsCreate());

  account.Tell("TutorialStage", R"({"BuyMissile": 1})");
  UserProfile::Inst()->Level = 2;
  mark.Refresh();
  const auto dot = button->Child(0).Get<Graphic>();
  CHECK(dot->Enabled());
  marks->SetMarkClicked("MainPage", "team");
  mark.Refresh();
  CHECK_FALSE(dot->Enabled());
}
