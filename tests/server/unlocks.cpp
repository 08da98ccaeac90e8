/*
 * Checks what is open to a player and which of his choices hold: modes by level, day and
 * reputation, the mark on modes he hasn't looked at, and the active weapons. The config tables
 * come from a folder that has to live as long as the case. Level and id are set on the shared
 * UserProfile, and the day through a TimeManager in a scene object that is destroyed at the end.
 */
#include <doctest/doctest.h>

#include "config/CfgDataCollection.h"
#include "config/modes/ACTModeOpenTimeCfgData.h"
#include "config/modes/GameMode.h"
#include "config/settings/MiscCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeManager.h"
#include "engine/object/SceneObject.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "tests/config/ConfigFolder.h"
#include "tests/core/Fixtures.h"

namespace {

// Weapons 11, 13 and 21 exist here and 99 doesn't. With no limit for teams in the table, they are
// open.
struct Tables : ConfigFolder {
  Tables()
      : ConfigFolder{
            {"configfile/miscCfg.json",
             R"({"Pvp4LimitLev": 10, "ActBDBLimitLev": 12, "CareerLimitLev": 3, "NavalBattleLimitLev": 8,
                 "LevelRaceLimitLev": 20, "RecoveryReputationPerTwoHours": 2})"},
            {"configfile/weaponAttr.json", R"({"11": {}, "13": {}, "21": {}})"},
            {"configfile/weaponPrice.json", R"({"11": {"val": 0}, "13": {"val": 500}, "21": {"val": 0}})"},
        } {}
};

}  // namespace

TEST_CASE("modes open with the player's level") {
  const Tables tables;
  const auto scene = SceneObject::Create("clock");
  // Seconds become milliseconds. The day matters for the last row: at 12 the level is enough for
  // REALTIME_ACT_BDB, but the mode is closed. At 11 the level is given as the reason, although the
  // day is the same.
  scene->Add<Tarn::TimeManager>().ResetServerTime(DateTime(2019, 2, 4, 12, 0, 0).ToUnix() * 1000);  // a Monday
  struct Case {
    int Level;
    GameMode Mode;
    ModeLock Lock;
  };
  for (const Case& c : {
           Case{1, GameMode::BOSS, ModeLock::None},
           Case{1, GameMode::REALTIME_ACT_MELEE, ModeLock::None},
           Case{9, GameMode::REALTIME_VER_4V4, ModeLock::Level},
           Case{11, GameMode::REALTIME_ACT_BDB, ModeLock::Level},
           Case{12, GameMode::REALTIME_ACT_BDB, ModeLock::Closed},
       }) {
    UserProfile::Inst()->Level = c.Level;
    // Not initialized, since the call has to write it in any case, None included.
    ModeLock reason;
    CHECK(GameFuncMgr::IsGameModeUnlocked(c.Mode, reason) == (c.Lock == ModeLock::None));
    CHECK(reason == c.Lock);
  }
  // The level is still 12 from the last row. Only the level counts here, not whether the event is
  // open today.
  CHECK(GameFuncMgr::IsActBDBUnlocked());
  CHECK(GameFuncMgr::IsTeamUnlocked());  // the table has no level for it
  DestroyNow(scene);
}

TEST_CASE("whoever has too little reputation hears of that, unless all events are closed") {
  const Tables tables;
  const auto reputation = ProfileMgr::Get<ReputationProfile>();
  const int before = std::exchange(reputation->ReputationValue, 0);
  UserProfile::Inst()->Level = 50;
  const auto scene = SceneObject::Create("clock");
  auto& time = scene->Add<Tarn::TimeManager>();
  // Seven days in a row meet each weekday once, so the reason is checked on open and on closed
  // days alike, as the game's opening times have it.
  for (int day = 1; day <= 7; day++) {
    reputation->DeliverTime = DateTime(2019, 2, day, 12, 0, 0).ToUnix();  // he has just begun to wait
    // The waiting time begins anew with each day. Otherwise the days gone by would bring
    // reputation back, 2 per two hours or 24 a day with this table.
    time.ResetServerTime(reputation->DeliverTime * 1000);
    const auto& events = CfgDataCollection::Get<ACTModeOpenTimeCfgData>();
    const bool isOpen = std::ranges::any_of(
        std::array{GameMode::REALTIME_ACT_BDB, GameMode::REALTIME_ACT_CFB, GameMode::REALTIME_ACT_TSC},
        [&](GameMode mode) { return events->IsModeOpen(mode); });
    ModeLock reason;
    CHECK_FALSE(GameFuncMgr::HasAnyGroupActModeOpen(reason));
    CHECK(reason == (isOpen ? ModeLock::Reputation : ModeLock::Closed));
  }
  reputation->ReputationValue = before;
  DestroyNow(scene);
}

TEST_CASE("a mode is new until the player has looked at it") {
  const Tables tables;
  const OwnFolder folder;
  const auto user = UserProfile::Inst();
  const auto choices = New<LocalUserProfile>();
  user->id = 2001;
  // Level 2 is below each limit in the table. At 9 the career, from 3, and the naval battle, from
  // 8, are open.
  user->Level = 2;
  choices->ImportLocalUserData();
  CHECK(!choices->AnyNewMode());

  user->Level = 9;
  choices->ImportLocalUserData();
  CHECK(choices->CareereModeNew());
  choices->SetCareereModeNew(false);
  choices->SetNavalBattleModeNew(false);
  // Falling below the limit and reaching it again must not make the mode new a second time.
  user->Level = 2;
  choices->ImportLocalUserData();
  user->Level = 9;
  choices->ImportLocalUserData();
  CHECK(!choices->CareereModeNew());
}

TEST_CASE("one weapon of each kind is active") {
  const Tables tables;
  const OwnFolder folder;
  UserProfile::Inst()->id = 2002;
  const auto choices = New<LocalUserProfile>();
  std::vector<int> switched;
  Messenger::AddListener("SwitchActiveWeapon", [&] { switched.push_back(0); });
  Messenger::AddListener("SwitchMissileInMenu", [&](int weaponId) { switched.push_back(weaponId); });

  CHECK(choices->GetActiveWeapon(WeaponType::Missile) == 11);
  choices->SwitchWeapon(13, false);
  choices->SwitchWeapon(21, false);
  choices->SwitchWeapon(99, false);  // there is none
  CHECK(choices->GetActiveWeapon(WeaponType::Missile) == 13);
  CHECK(choices->Prefs->GetInt("Missile") == 13);
  // 13 takes the place of 11 and sends both messages, hence 0 and 13. 21 is of another kind, so it
  // sends only the general one and leaves the missile alone. 99 changes nothing and sends nothing.
  CHECK(switched == std::vector{0, 13, 0});
  Messenger::ClearListener("SwitchActiveWeapon");
  Messenger::ClearListener("SwitchMissileInMenu");
}

TEST_CASE("a bad reputation ends with time, unless no table says how fast") {
  for (const char* const table : {R"({"RecoveryReputationPerTwoHours": 5})", "{}"}) {
    const ConfigFolder tables{{"configfile/miscCfg.json", table}};
    CfgDataCollection::Get<MiscCfgData>()->LoadConfig();
    const auto reputation = New<ReputationProfile>();
    reputation->LoadProfile(R"({"time": 1700000000, "value": 50})");
    // From 50 it takes two periods at 5 each to reach 60. One second earlier only one of them is
    // complete, and 55 is not enough.
    const double end = 1'700'000'000 + 2 * ReputationProfile::TwoHours;
    CHECK_FALSE(reputation->MayMeetOthers(end - 1));
    // Made a std::string, because comparing two char pointers would compare addresses and not the
    // texts.
    CHECK(reputation->MayMeetOthers(end) == (table != std::string("{}")));
  }
}
