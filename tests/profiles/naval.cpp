/*
 * Checks the progress of naval missions and the planes lined up for them. Progress comes from the
 * TaskWarship text, where a mission such as M1 maps its levels to masks of passed tasks, and a
 * full mask opens the next level. Line-ups are chosen on the client and measured against
 * OwnerPlanes when they are loaded again.
 */
#include "config/planes/PlaneCategory.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/records/AchievementProfile.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "naval missions are passed level by level, and stay so when their rewards begin anew") {
  const auto naval = ProfileMgr::Get<NavalBattleProfile>();
  struct Case {
    const char* Text;
    int Level, Passed, InSequence;  // the level is that of mission 1
    bool SecondOpen;
  };
  for (const Case& c : {
           // A mask of 1 leaves level 1 open, since 3 is needed. A 3 at level 2 leads to level 3
           // even without an entry for level 1, and level 3 is the highest. In the last row the -1
           // entry counts M1 as passed though its level is 1 again, and as M3 is absent, the
           // sequence ends at 2 of the 3 passed missions.
           Case{"", 1, 0, 0, false},
           Case{R"({"M1": {"1": 1}})", 1, 0, 0, false},
           Case{R"({"M1": {"2": "3"}, "Mx": {"1": 3}, "M2": 5})", 3, 0, 0, true},
           Case{R"({"M1": {"1": 3, "2": 3, "3": 3, "odd": 1}})", 3, 1, 1, true},
           Case{R"({"M1": {"-1": 1}, "M2": {"1": 3}, "M4": {"1": 3}})", 1, 3, 2, true},
       }) {
    CAPTURE(std::string(c.Text));
    Tell("TaskWarship", c.Text);
    CHECK(naval->GetMissionLevel(1) == c.Level);
    CHECK(naval->GetPassedMissionCnt() == c.Passed);
    CHECK(naval->GetPassedMissionCntBysequence() == c.InSequence);
    CHECK(naval->IsPreviousMissionPassedLevel1(2) == c.SecondOpen);
  }
  CHECK(naval->IsPreviousMissionPassed(1));
  CHECK(naval->GetMissionLevel(9) == 1);
  CHECK_FALSE(naval->IsMissionPassedCurrent(9));

  Tell("TaskWarship", R"({"M1": {"1": 1}})");
  // The stored mask 1 and the new mask 2 merge to 3, which passes the level; 2 alone does not.
  CHECK(naval->IsMissionLevelPassedWithMerge(1, 1, 2));
  CHECK_FALSE(naval->IsMissionLevelPassed(1, 1, 2));
  naval->AddRecordLocalAfterFinishFight(1, 1, 3);
  CHECK(naval->GetMissionLevel(1) == 2);
}

TEST_CASE("tasks of a naval level are the bits of a mask") {
  using Naval = NavalBattleProfile;
  // Task n sets bit n - 1, so 1 and 3 give 1 + 4 = 5, and 0 adds nothing.
  CHECK(Naval::CalSubtaskMask({1, 3, 0}) == 5);
  CHECK(Naval::CalcTaskFromMask(5) == std::vector{1, 3});
  for (const int none : {0, -1}) CHECK(Naval::CalcTaskFromMask(none).empty());
  CHECK(Naval::IsTaskPassed(5, 0));
  CHECK_FALSE(Naval::IsTaskPassed(5, 2));
}

TEST_CASE_FIXTURE(Account, "the rewards of a naval mission begin anew after some time") {
  const auto naval = ProfileMgr::Get<NavalBattleProfile>();
  Tell("TaskWarship", R"({"M1": {"1": 3, "2": 3, "3": 3}, "resetRwd": {"1": 1700000030, "odd": 5}})");
  CHECK(naval->GetTimeToResetReward(1) == 30);
  CHECK(naval->GetTimeToResetReward(2) == 0);
  // Asked 30 s too early, this changes nothing.
  naval->RequestServerResetReward();
  CHECK(naval->IsMissionPassedCurrent(1));
  Wait(31);
  CHECK(naval->GetTimeToResetReward(1) == 0);
  naval->RequestServerResetReward();
  CHECK_FALSE(naval->IsMissionPassedCurrent(1));
  CHECK(naval->IsMissionPassedIncludeOnce(1));
}

TEST_CASE_FIXTURE(Account, "planes are lined up for a naval mission, and wingmen for one battle") {
  using enum PlaneCategory;
  Tell("OwnerPlanes", "[101, 102, 105, 201]");
  const auto planes = ProfileMgr::Get<NavalBattlePlaneProfile>();
  CHECK_FALSE(planes->CanChoosePlane(105, 1, B));
  for (const int slot : {0, 1}) planes->ChoosePlane(101, slot, 1, B);
  // 101 may fill several slots, here 0 and 1, and so makes up two of the three planes needed.
  CHECK(planes->CanChoosePlane(101, 1, B));
  CHECK_FALSE(planes->IsEnoughPlaneCnt(1, B));
  planes->ChoosePlane(102, 2, 1, B);
  planes->ChoosePlane(105, 0, 3, A);
  CHECK(planes->IsEnoughPlaneCnt(1, B));

  planes->WingmanChoosePlane(201, 0);
  planes->WingmanChoosePlane(301, 0);  // not his
  CHECK(planes->GetWingmanChoosedPlane(0) == 201);
  // 201 is already chosen as a wingman, and 102 already stands in this line-up, though not in that
  // of (3, A).
  CHECK_FALSE(planes->CanWingmanChoosePlane(201, 1, B));
  CHECK_FALSE(planes->CanWingmanChoosePlane(102, 1, B));
  CHECK(planes->CanWingmanChoosePlane(102, 3, A));

  Tell("OwnerPlanes", "[101, 105]");
  planes->LoadProfile();
  CHECK(planes->GetChoosedPlaneCnt(1, B) == 2);
  CHECK(planes->GetChoosePlane(0, 3, A) == 105);
  CHECK(planes->GetChoosePlane(0, 1, A) == 0);
}
