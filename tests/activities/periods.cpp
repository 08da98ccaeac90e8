/*
 * Feeds small tables of notices, activity tasks and festival offers to their config classes and
 * asks what is active at given moments. The moments sit on the bounds of the periods, because the
 * classes treat these differently: notices and activities leave out the very start, while a
 * FestivalGift includes it. Tables come as text passed to LoadConfig or as files of a
 * ConfigFolder, and broken ones must end in a FormatError.
 */
#include "config/events/BulletinCfgData.h"
#include "config/events/FestivalGift.h"
#include "config/events/FestivalPlaneIapPackData.h"
#include "config/events/OARewardTaskCfgData.h"
#include "core/content/GameConfig.h"
#include "core/time/TimeManager.h"
#include "engine/type/Error.h"
#include "tests/config/ConfigFolder.h"

static const DateTime noon(2020, 2, 1, 12, 0, 0);

TEST_CASE("notices are shown within their time") {
  BulletinCfgData notices;
  notices.LoadConfig(R"([{"id": "3", "tag": "Rename", "s": "2020-02-01 12:00:00", "h": 1.5, "hideAfterCheck": 2},
                         {"id": 3, "s": "2020-02-01", "h": 24},
                         {"s": "2020-02-01 12:00:00", "h": 0}])");
  // Neither bound belongs to a notice's time. The all-day row is still missing at midnight (-12),
  // counts alone at noon, is joined by the first row at 13:00, is alone again at 13:30 and gone at
  // 24:00. The row of 0 hours never shows.
  const std::pair<double, int> active[] = {{-12, 0}, {0, 1}, {1, 2}, {1.5, 1}, {12, 0}};
  for (const auto& [hours, count] : active) {
    CHECK(std::ssize(notices.GetAllActiveBulletin(noon.AddHours(hours))) == count);
  }
  // Two rows have the id 3 and the first one wins; its 2 hours become 7200 seconds. The row
  // without an id gets 0.
  CHECK(notices.GetBulletinCfgItem(3)->hideAfterCheck == 7200);
  CHECK(notices.GetBulletinCfgItem(0)->hideAfterCheck == 0);
  CHECK(!notices.GetBulletinCfgItem(4));

  const std::pair<const char*, const char*> broken[] = {
      {R"([{"s": "2020-02-01"}])", "bulletin, row 1: \"h\" is missing."},
      {R"([{"s": "2020-02-01", "h": 1}, {"s": "2020-02-01", "h": "x"}])", "bulletin, row 2: \"x\" is no number."},
      {"{}", "bulletin is missing, or no JSON list."}};
  for (const auto& [text, message] : broken) {
    CHECK_THROWS_WITH_AS(BulletinCfgData().LoadConfig(text), message, FormatError);
  }
  CHECK_THROWS_AS(BulletinCfgData().LoadConfig(std::nullopt), FormatError);
}

TEST_CASE("activities have tasks; where two run, the first one counts") {
  BigFightRwdCfgData fights;
  fights.LoadConfig(R"([
      {"id": 7, "s": "2020-02-01 12:00:00", "h": 2, "task": [{"tgt": "VW", "amt": "5", "rwd": "gold:5"}, {"amt": 1.5}]},
      {"id": 7, "s": "2020-02-01 13:00:00", "h": 9, "task": []}])");
  CHECK(!fights.GetActivePeriod(noon));
  // At 13:30 both periods run under the id 7; at 14:00 the first has ended and the second is left.
  CHECK(fights.GetActivePeriod(noon.AddHours(1.5)) == fights.GetPeriod(7));
  CHECK(fights.GetActivePeriod(noon.AddHours(2)) == fights.GetAllPeriod()[1]);
  // The amount "5" is accepted as text, while 1.5 is no whole number and becomes 0.
  CHECK(fights.GetPeriod(7)->ToString() ==
        "[OARewardTaskPeriod: id=7, tag=, startTime=02/01/2020 12:00:00, endTime=02/01/2020 14:00:00, taskList=["
        "\"[FightTaskCfgItem: targetType=VW, targetAmount=5, limitType=, limitValue=, reward=gold:5]\","
        "\"[FightTaskCfgItem: targetType=, targetAmount=0, limitType=, limitValue=, reward=]\"]]");

  SumRechargeRwdCfgData recharges;
  recharges.LoadConfig(R"([{"s": "2020-02-01", "h": 1, "task": [{"CNY": 6, "USD": 0.99, "amt": 4}, {"USD": 5}]}])");
  const auto& tasks = recharges.GetAllPeriod()[0]->taskList;
  auto& region = GameFramework::GameConfig::Region();
  // The region is global state that other cases read too, so its value is kept here and put back
  // below.
  const auto own = region;
  region = GameFramework::ServerRegion::China;
  CHECK(tasks[0]->GetTargetAmount() == 6);
  region = GameFramework::ServerRegion::Global;
  CHECK(tasks[0]->GetTargetAmount() == .99f);
  region = own;
  CHECK(tasks[1]->GetTargetAmount() == 0);
  CHECK_THROWS_WITH_AS(DailyConsumeRwdCfgData().LoadConfig(R"([{"s": "2020-02-01", "h": 1}])"),
                       "dailyConsumeRwd, row 1: \"task\" is missing.", FormatError);
}

TEST_CASE("offers at festivals") {
  FestivalGift gift;
  gift.startTime = DateTime(2020, 2, 1);
  gift.duration = 72;
  const std::pair<DateTime, bool> moments[] = {
      {DateTime(2020, 1, 31, 23, 59, 59), false}, {DateTime(2020, 2, 1), true}, {DateTime(2020, 2, 4), false}};
  const auto scene = SceneObject::Create("clock");
  auto& time = scene->Add<Tarn::TimeManager>();
  time.UpdateTimezone(7200);
  for (const auto& [here, effective] : moments) {
    // The gift's dates are in local time, here UTC+2, so two hours come off to get UTC. The clock
    // takes milliseconds.
    time.ResetServerTime(here.AddHours(-2).ToUnix() * 1000);
    CHECK(gift.Effective() == effective);
  }
  DestroyNow(scene);

  const ConfigFolder content{{"configfile/festivalPlaneIapPack.json", R"([
      {"plane": 1, "date": "2020-02-01 12:00:00"},
      {"plane": 2, "date": "2020-02-01 12:00:00", "sustain": 0.5},
      {"plane": 3, "date": "2020-02-01 12:00:00", "sustain": 3}])"}};
  FestivalPlaneIapPackData packs;
  packs.LoadConfig();
  // Pack 1 has no "sustain" and isn't offered. After a quarter of an hour packs 2 and 3 both run
  // and the earlier row wins; at .5 pack 2 has ended, and at 3 so has pack 3.
  const std::pair<double, int> offers[] = {{0, 0}, {.25, 2}, {.5, 3}, {3, 0}};
  for (const auto& [hours, plane] : offers) {
    const auto pack = packs.GetActiveFestivalPlaneIapPackItem(noon.AddHours(hours));
    CHECK((pack ? pack->plane : 0) == plane);
  }
}
