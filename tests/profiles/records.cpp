/*
 * Checks figures worked out from what the server tells: stars of the career, gold earned today,
 * and achievements. A new text or a reset shows the next time a figure is asked for.
 * CompareAchievements is different in that it also remembers what it has reported, so asking it
 * changes the next answer.
 */
#include "config/modes/GameMode.h"
#include "core/time/TimeManager.h"
#include "profiles/records/AchievementProfile.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/GameEtcProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "stars of the career open its stages") {
  const auto career = CareerRecordMgr::Inst();
  CHECK(career->GetCurrentStage() == 1);
  CHECK(career->GetPerfectCareerStage() == 0);
  Tell("TaskDuel", R"({"1": "2", "2": 0})");
  Tell("TaskBoss", R"({"1": 1, "7": 0})");
  // Duels give 2 stars and the boss 1. A mission with 0 stars, such as boss 7, does not count as
  // completed.
  CHECK(career->GetTotalStar() == 3);
  CHECK(career->GetStarNum(GameMode::DUEL, 1) == 2);
  CHECK(career->GetCompleteBossCnt() == 1);
  CHECK(career->GetCurrentStage() == 2);
  CHECK(career->GetPerfectCareerStage() == 1);
  Tell("TaskDuel", "");
  CHECK(career->GetTotalStar() == 1);
  Tell("TaskBoss", R"({"odd": 1, "1": 3, "2": "many"})");
  CHECK(career->GetTotalStar() == 3);  // what is damaged costs no other stars
  ProfileMgr::Reset();
  CHECK(career->GetTotalStar() == 0);

  const auto other = PlayerCareerRecordMgr::Inst();
  // The best result stays: 1 star after 2 does not lower it, and 0 stars leave no entry.
  for (const auto& [mission, stars] : {std::pair(3, 2), {3, 1}, {5, 0}}) {
    other->RecordStarNum(GameMode::DUEL, mission, stars);
  }
  CHECK(other->ParseRecorToJson(GameMode::DUEL) == R"({"3":2})");
}

TEST_CASE_FIXTURE(Account, "what was earned today counts until midnight") {
  const auto counts = ProfileMgr::Get<GameEtcProfile>();
  const double now = Tarn::TimeManager::Inst()->ServerTimestamp();
  Tell("GameEtc", R"({"rwdGold": 500, "SharedPlane": 2, "RegVer": "4.9.9", "daily": )" + std::to_string(now) + "}");
  CHECK(counts->RwdGoldToday() == 500);
  CHECK_FALSE(counts->SharedPlane);
  CHECK(counts->RegisterBeforeVer500());
  // In the last second before the server's midnight the gold still counts; one second later it is
  // 0.
  Wait(Tarn::TimeManager::Inst()->SecondsToTomorrow() - 1);
  CHECK(counts->RwdGoldToday() == 500);
  Wait(1);
  CHECK(counts->RwdGoldToday() == 0);
}

TEST_CASE_FIXTURE(Account, "achievements are announced when they are reached, and wait for the player") {
  const auto achievements = ProfileMgr::Get<AchievementProfile>();
  Tell("GameEtc", R"({"SurvivalKill": 9})");
  CHECK(achievements->CompareAchievements().empty());
  const auto detail = achievements->CalcAchievementDetail(1);
  CHECK(detail.State == AchievementState::Working);
  CHECK(detail.Progress == 0.9f);

  // Reading the news uses it up, so each result can be checked once. 25 kills pass two steps
  // together and are told as a single 0>2.
  const auto news = [&] {
    std::string told;
    for (const auto& ladder : achievements->CompareAchievements()) {
      told += std::to_string(ladder.fromStar) + ">" + std::to_string(ladder.toStar) + " ";
    }
    return told;
  };
  Tell("GameEtc", R"({"SurvivalKill": 25})");
  CHECK(news() == "0>2 ");
  CHECK(news().empty());
  Tell("VSPoint", 50);
  CHECK(news() == "0>3 ");  // the only one of its ladder
  achievements->RefreshAchievement();
  Tell("VSPoint", 10);
  // The fall from 50 to 10 points takes nothing back: two steps of kills and one of points wait.
  CHECK(achievements->GetWaitReceiveAchiCnt() == 3);

  Tell("Achievements", R"({"1": 2, "3": 2})");
  // The value 2 marks a reward as received, so achievement 2 is the one still waiting. A finished
  // ladder goes on naming its last achievement, and an unknown one gives -1.
  CHECK(achievements->GetWaitReceiveAchiCnt() == 1);
  CHECK(achievements->GetActiveAchievementId("SurvivalKill") == 2);
  CHECK(achievements->GetActiveAchievementId("VSPoint") == 3);
  CHECK(achievements->GetActiveAchievementId("Dance") == -1);
}
