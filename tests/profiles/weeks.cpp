#include "config/modes/GameMode.h"
#include "config/races/LevelRaceDiff.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "engine/object/Frame.h"
#include "profiles/records/LevelRaceProfileHelper.h"
#include "profiles/records/ReputationProfile.h"
#include "profiles/records/WeekInfoProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "the player asks for his reputation when some is due, until he may battle again") {
  Ref<ReputationProfile> reputation;
  struct Case {
    int Value, Ago;
    bool CanBattle;
    int Wait;
    bool Asks;
  };
  for (const Case& c : {
           Case{60, 9000, true, 0, false},
           Case{59, 1000, false, 6200, false},
           Case{40, 7300, false, 21500, true},
           Case{55, 7200, false, 0, true},
       }) {
    CAPTURE(c.Value);
    reputation = New<ReputationProfile>();
    reputation->LoadProfile(Format(R"({{"time": {0}, "value": {1}}})", 1'700'000'000 - c.Ago, c.Value));
    Sent.clear();
    CHECK(reputation->CanBattle() == c.CanBattle);
    CHECK(reputation->RefreshReputationValue() == c.Wait);
    CHECK(Sent == (c.Asks ? std::vector<std::string>{"UpdateReputation[0]"} : std::vector<std::string>()));
  }
  CHECK_THROWS(reputation->LoadProfile(R"({"value": 3})"));
  CHECK(reputation->ReputationValue == 55);
  reputation->AddReputationValue(50);
  CHECK(reputation->ReputationValue == 100);
}

TEST_CASE_FIXTURE(Account, "who waits for his reputation can leave its page while the server fails") {
  const auto reputation = ProfileMgr::Get<ReputationProfile>();
  reputation->LoadProfile(R"({"time": 1699990000, "value": 40})");
  const Action<> refresh = [&] { reputation->RefreshReputationValue(); };
  Messenger::AddListener("UserProfileUpdated", refresh);
  const auto asked = [&](int seconds) {
    Sent.clear();
    for (int i = 0; i < 10 * seconds; i++) {
      refresh();
      Frame::Step(0.1);
    }
    return Sent.size();
  };
  Failure = 500;
  CHECK(asked(50) == 1);
  CHECK(asked(60) == 1);
  Messenger::RemoveListener("UserProfileUpdated", refresh);
}

TEST_CASE_FIXTURE(Account, "reputation comes back every two hours, and not for the time before it was lost") {
  const auto reputation = ProfileMgr::Get<ReputationProfile>();
  Wait(kDay + 1000);
  const auto record = [](int value, double time) { return Json::Write(Dictionary{{"time", time}, {"value", value}}); };
  const double began = Json::Parse(player.Keys["Reputation"].Text())["time"].To(0.0);
  Tell("Reputation", record(50, began));
  CHECK(reputation->ReputationValue == 50);
  Wait(7200 - 1001);
  CHECK(reputation->ReputationValue == 50);
  Wait(1);
  CHECK(reputation->ReputationValue == 55);
  Wait(kDay);
  CHECK(reputation->ReputationValue == 100);
}

TEST_CASE_FIXTURE(Account, "each week draws the enemies of the level races anew") {
  const auto week = ProfileMgr::Get<WeekInfoProfile>();
  const auto draw = [&](const char* seed) {
    Tell("WeekInfo", Format(R"({{"day": "2023-11-13", "seed": {0}}})", seed));
    std::string armor;
    for (const GameMode mode : {GameMode::LEVEL_RACE, GameMode::LEVEL_RACE_X2}) {
      for (const auto raceType : LevelRaceProfileHelper::AllTypesArr) {
        armor += NumberText(week->GetAiDifficult(mode, raceType)->GetAttrValueOrDefault(ParameterType::armor));
      }
    }
    return armor;
  };
  const std::string first = draw("7");
  CHECK(draw("8") != first);
  CHECK(draw("\"7\"") == first);
  CHECK(first.find_first_not_of(first[0]) != std::string::npos);  // they differ
  CHECK(week->GetAiDifficult(GameMode::BOSS, LevelRaceType::B));

  week->CheckoutThisWeek();
  CHECK(Sent.empty());
  // The next week begins before a server tells the time again.
  Tarn::TimeManager::Inst()->ResetServerTime(DateTime(2023, 11, 19, 15, 59, 59).ToUnix() * 1000);
  week->CheckoutThisWeek();
  CHECK(Sent.empty());
  Frame::Step(1);
  world.Now = [] { return int64_t{1'700'500'000'000}; };
  week->CheckoutThisWeek();
  week->CheckoutThisWeek();
  CHECK(Sent == std::vector<std::string>{"WeekRefresh[]"});
  CHECK(week->GetJsonContent().find("2023-11-20") != std::string::npos);
}
