#include "hangar/tutorials/TutorialMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "finished tutorials are told to the server once") {
  using enum TutorialStage;
  Tell("TutorialStage", R"({"BuyPlane": 1, "BuyMissile": 0, "Rename": "1", "6": 1, "Dance": 1})");
  const auto finished = [] {
    std::string stages;
    for (const auto stage : {BuyPlane, BuyMissile, Rename, T1, F1})
      stages += TutorialMgr::IsComplete(stage) ? "1" : "0";
    return stages;
  };
  CHECK(finished() == "10100");

  TutorialMgr::CompleteStage(F1, false);
  TutorialMgr::CompleteStage(BuyPlane, true);
  CHECK(Sent.empty());
  TutorialMgr::CompleteStage(T1, true);
  TutorialMgr::FlushCacheStage();
  CHECK(Sent == std::vector<std::string>{R"(CompleteTutorialStageBatch["[\"F1\",\"T1\"]"])"});
  CHECK(finished() == "10111");

  // An older answer takes nothing back, whether the next report is still to come or under way.
  TutorialMgr::CompleteStage(BuyMissile, false);
  Wait(0);
  CHECK(finished() == "11111");
  Waiting.emplace();
  TutorialMgr::FlushCacheStage();
  const auto answer = std::exchange(Waiting, {})->at(0);
  Wait(0);
  CHECK(finished() == "11111");
  answer();

  // What did not get through goes with the next report.
  Sent.clear();
  Failure = 503;
  TutorialMgr::CompleteStage(T2, true);
  Failure = 0;
  TutorialMgr::CompleteStage(F2, true);
  const std::string call = "CompleteTutorialStageBatch";
  CHECK(Sent == std::vector{call + R"(["[\"T2\"]"])", call + R"(["[\"T2\",\"F2\"]"])"});

  for (const char* nothing : {"", "[]"}) {
    TutorialMgr::Reset();
    CHECK_FALSE(TutorialMgr::HasToLearn(LearnFight));
    Tell("TutorialStage", nothing);
    CHECK(TutorialMgr::HasToLearn(LearnFight));
  }

  // A server may have no record of him before his first one.
  Tell("TutorialStage", {});
  TutorialMgr::Reset();
  CHECK_FALSE(TutorialMgr::HasToLearn(LearnFight));
  Tell("OwnerPlanes", "[]");
  CHECK(TutorialMgr::HasToLearn(LearnFight));
}
