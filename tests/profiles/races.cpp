/*
 * Checks the level races: the levels passed in each class, the times of the week when a race is
 * open, and the planes lined up. Passed levels come from the server's TaskLevelRace text and can
 * run ahead of it on the client. Opening times follow the server's clock, and line-ups are stored
 * in Prefs.
 */
#include "config/modes/GameMode.h"
#include "core/time/TimeManager.h"
#include "engine/object/Frame.h"
#include "profiles/planes/LevelRacePlaneProfile.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "profiles/records/LevelRaceX2Profile.h"
#include "server/calls/Client.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

using enum LevelRaceType;

TEST_CASE_FIXTURE(Account, "a level race counts the levels that were passed in each class") {
  const auto race = ProfileMgr::Get<LevelRaceProfile>();
  struct Case {
    const char* Text;
    int Passed, Next;
    float Progress;
  };
  for (const Case& c : {
           // Progress is passed levels over all levels: B has 3 and A has 1, so 2 + 1 of 4 give
           // 0.75. Values are held within the range of a class, so 9 counts as 3 and -5 as 0, and
           // what is not a number counts as 0.
           Case{R"({"B": {"lev": "2"}, "Odd": {"lev": 1}, "A": {"lev": 1}})", 2, 3, 0.75f},
           Case{R"({"B": {"lev": 9}, "A": {"lev": -5}})", 3, 3, 0.75f},
           Case{R"({"B": 5, "A": {"lev": "x"}})", 0, 1, 0},
           Case{"", 0, 1, 0},
       }) {
    CAPTURE(std::string(c.Text));
    Tell("TaskLevelRace", c.Text);
    CHECK(race->GetCurLevel(B) == c.Passed);
    CHECK(race->GetNextLevel(B) == c.Next);
    CHECK(race->IsFullPassed(B) == (c.Passed == 3));
    CHECK(race->CalcProgress() == c.Progress);
  }
  // This counts on the client before the server does, from 0 to 1.
  race->CompletedLevelRace(B);
  CHECK(race->GetCurLevel(B) == 1);
  Client::Request("UpdateUserProfile");  // the same text again: the server has not counted it
  CHECK(race->GetCurLevel(B) == 0);

  // A class without levels.
  CHECK(race->IsFullPassed(X));
  CHECK(race->GetNextLevel(X) == 0);
  CHECK(race->IsComingSoon(A));
  CHECK_FALSE(LevelRaceProfileHelper::IsComingSoon(GameMode::LEVEL_RACE, B));
  CHECK(LevelRaceProfileHelper::IsComingSoon(GameMode::LEVEL_RACE_X2, B));
  CHECK(LevelRaceProfileHelper::IsComingSoon(GameMode::BOSS, B));
  CHECK(ProfileMgr::Get<LevelRaceX2Profile>()->CalcProgress() == 0);
}

TEST_CASE_FIXTURE(Account, "the level races open one after the other") {
  constexpr int kDay = 86400;
  struct Case {
    double Day;  // since Monday
    GameMode Open;
    int Rest;
  };
  for (const Case& c : {
           // Day 0 is Monday 00:00 there, which is Sunday 16:00 in universal time. One race is
           // open from day 0 to 2 and the other from 3 to 5. The rest runs to the end of an open
           // race, reaching 0 in its last moment, and otherwise to the next opening: from day 5.5
           // that is 1.5 days.
           Case{0, GameMode::LEVEL_RACE, 2 * kDay},
           Case{2, GameMode::LEVEL_RACE, 0},
           Case{2.5, GameMode::NULL_, kDay / 2},
           Case{4, GameMode::LEVEL_RACE_X2, kDay},
           Case{5.5, GameMode::NULL_, kDay * 3 / 2},
       }) {
    CAPTURE(c.Day);
    const auto clock = Tarn::TimeManager::Inst();
    clock->ResetServerTime((DateTime(2023, 11, 12, 16, 0, 0).AddDays(c.Day)).ToUnix() * 1000);
    int rest = -1;
    CHECK(LevelRaceProfileHelper::GetOpenLevelRaceMode() == c.Open);
    CHECK(LevelRaceProfileHelper::CalcOpenTimeOffset(rest) == (c.Open != GameMode::NULL_));
    CHECK(rest == c.Rest);
  }

  // The next week begins before a server tells the time again.
  Tarn::TimeManager::Inst()->ResetServerTime(DateTime(2023, 11, 19, 15, 59, 59).ToUnix() * 1000);
  // It is one second before Monday there. The step at the end of the first pass crosses it, and
  // the race has its full 2 days.
  for (const auto& [open, left] : {std::pair(false, 1), {true, 2 * kDay}}) {
    int rest = -1;
    CHECK(LevelRaceProfileHelper::CalcOpenTimeOffset(rest) == open);
    CHECK(rest == left);
    Frame::Step(1);
  }
}

TEST_CASE_FIXTURE(Account, "planes are lined up for each class of the level race") {
  const auto planes = ProfileMgr::Get<LevelRacePlaneProfile>();
  const auto stored = [] { return ProfileMgr::Prefs().GetString("LevelRacePlaneRecord"); };
  Tell("OwnerPlanes", "[101, 102, 105]");
  // Slot 5 is past the end of an empty list, so 102 becomes the first plane.
  planes->ChoosePlane(102, B, 5);
  planes->ChoosePlane(101, B, 1);
  planes->ChoosePlane(201, B, 0);  // not his
  CHECK(stored() == R"({"B":[102,101]})");
  CHECK(planes->CanChoosePlane(B, 101));  // the basic one
  CHECK_FALSE(planes->CanChoosePlane(B, 102));
  CHECK(planes->CanChoosePlane(A, 102));
  // Two planes are enough for the X2 race, while this one needs a third.
  CHECK_FALSE(planes->IsPlaneMatch(GameMode::LEVEL_RACE, B));
  CHECK(planes->IsPlaneMatch(GameMode::LEVEL_RACE_X2, B));
  planes->ChoosePlane(101, B, 2);
  CHECK(planes->IsPlaneMatch(GameMode::LEVEL_RACE, B));

  Tell("OwnerPlanes", "[101]");
  planes->LoadProfile();
  CHECK(planes->GetChoosePlane(B, 0) == 101);
  CHECK(planes->GetChoosePlane(B, 2) == 0);
  CHECK(planes->GetChoosePlaneSlotIdx(B, 102) == -1);
  CHECK(stored() == R"({"B":[102,101,101]})");  // until he changes something
  planes->RemovePlane(B, -1);                   // is no slot
  // A slot past the end stands for the last one: of the two 101 that were left, one goes.
  planes->RemovePlane(B, 7);
  planes->RemovePlane(A, 0);
  CHECK(stored() == R"({"B":[101],"A":[]})");
}
