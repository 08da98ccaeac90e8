/*
 * Checks how a player's data gets into the program and which account it belongs to. Replies of the
 * server go through RPCResultProcesser::ImportUserData into the profiles that ProfileMgr hands
 * out, while choices made on the device end up in stored settings under keys that begin with an
 * account's id. The cases share process-wide state, such as the UserProfile singleton, the user id
 * and the calendar, so they set what they depend on first.
 */
#include "tests/server/profiles.h"

#include <doctest/doctest.h>

#include "config/modes/GameMode.h"
#include "config/planes/PlaneEtcInfo.h"
#include "core/Identifys.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/asset/SecretStore.h"
#include "engine/asset/StoredSettings.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "profiles/records/CareerRecordMgr.h"
#include "profiles/records/GameEtcProfile.h"
#include "server/calls/RPCResultProcesser.h"
#include "server/player/LocalSettings.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/PlayerTagManager.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "server/player/UserProfile.h"
#include "tests/Heard.h"
#include "tests/core/Fixtures.h"

// Amount is cleared before the parse, so a text that can't be read leaves 0 behind unless the
// caller loads a good one again. The first case below relies on this to tell a restored profile
// from one that was left alone.
void FuelProfile::Load(const std::string& jsonContent) {
  Amount = 0;
  Amount = Json::ParseFile(jsonContent, "fuel")["Amount"].To<int>().value();
}

TEST_CASE("a profile follows the server's texts, and finds back to them") {
  const std::string full = R"({"Amount": 5})";
  RPCResultProcesser::ImportUserData(JsonRPCResult(Dictionary{{"Fuel", full}}));
  const auto fuel = ProfileMgr::Get<FuelProfile>();
  CHECK(fuel->Amount == 5);
  // The 4 shows whether Load runs: the same text again must leave it, since another parse would
  // put the 5 back.
  fuel->Amount = 4;
  fuel->LoadProfile(full);
  CHECK(fuel->Amount == 4);  // nothing new
  // Load has already set Amount to 0 when it throws, yet the 5 returns, neither that 0 nor the 4
  // set by hand: the last good text is loaded again.
  CHECK_THROWS(fuel->LoadProfile("much"));
  CHECK(fuel->Amount == 5);
  CHECK(fuel->GetJsonContent() == full);
}

TEST_CASE("at a login the profiles begin anew") {
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  const auto settings = ProfileMgr::LocalSettings();
  CHECK(ProfileMgr::Get<PlaneProfile>() == planes);
  CHECK(ProfileMgr::LocalSettings() == settings);
  // Reset lets go of the profiles, so the next Get makes a new one, but it spares the local
  // settings. Because `planes` still holds the old object, the new one can't lie at the same
  // address, and the comparison means something.
  ProfileMgr::Reset();
  CHECK(ProfileMgr::Get<PlaneProfile>() != planes);
  CHECK(planes);  // code that waits for an answer can still use the old one
  CHECK(ProfileMgr::LocalSettings() == settings);
}

TEST_CASE("what arrives damaged takes nothing from the player") {
  const OwnFolder folder;
  const auto import = [](const char* key, const Value& value) {
    RPCResultProcesser::ImportUserData(JsonRPCResult(Dictionary{{key, value}}));
  };
  // The good values are imported once, before the loop, and have to survive all the rounds of
  // damage. They end up in four different places: UserProfile, GameEtcProfile, CareerRecordMgr and
  // TutorialMgr.
  const std::pair<const char*, Value> record[] = {{"Gold", 5},
                                                  {"GameEtc", R"({"SurvivalMaxWave": 9})"},
                                                  {"TaskBoss", R"({"3": 2})"},
                                                  {"TutorialStage", R"({"T1": 1})"}};
  for (const auto& [key, value] : record) import(key, value);
  const Heard heard;  // each is logged
  // No value at all, a text that breaks off, valid JSON that is null, and a dictionary where a
  // number or a text belongs.
  for (const Value& damaged : {Value(), Value("{\"101\": ["), Value("null"), Value(Dictionary{{"101", 1}})}) {
    for (const auto& [key, value] : record) import(key, damaged);
    CHECK(UserProfile::Inst()->Gold == 5);
    CHECK(ProfileMgr::Get<GameEtcProfile>()->SurvivalMaxWave == 9);
    CHECK(CareerRecordMgr::Inst()->GetStarNum(GameMode::BOSS, 3) == 2);
    CHECK(TutorialMgr::IsComplete(TutorialStage::T1));
  }
  import("GameEtc", "[]");  // some servers write an object without members so
  // An empty array is a valid profile without fields, so unlike the damage above it does replace
  // the 9, with the default 0.
  CHECK(ProfileMgr::Get<GameEtcProfile>()->SurvivalMaxWave == 0);
}

TEST_CASE("each account has its own settings") {
  const OwnFolder folder;
  // SetUserId says whose settings are meant, and Reload then brings them into the object. Further
  // down the first step is also done alone, to see what already goes by the new id.
  const auto logIn = [](LocalSettings& settings, const char* userId) {
    Identifys::SetUserId(userId);
    settings.Reload();
  };
  const auto settings = New<LocalSettings>();
  logIn(*settings, "first");
  std::vector<bool> music;
  Messenger::AddListener("SwitchMusic", [&](bool on) { music.push_back(on); });
  settings->MusicOn = false;
  settings->SetAgreePolicy(false);
  settings->InstructionSetting = 1 << 9;
  settings->SetKeyPosition("Cannon", "1,2,0.5");
  // 0 and 1 are in the list with or without this setting, and bit 9 adds 9 + 2 = 11. The second
  // account's 2 and 3 fit bits 0 and 1.
  CHECK(settings->GetInstructionList() == std::vector{0, 1, 11});

  // An account that is about to log in has its own answer to the policy, and its own buttons.
  Identifys::SetUserId("second");
  CHECK(settings->AgreePolicy());
  // The object was last loaded for "first" while the id is already "second"; the upgrade must not
  // lose the position saved under the first one's key.
  settings->VersionUpgrade();
  CHECK(StoredSettings::Get("first_cannonVec_gra", std::string()) == "1,2,0.5");
  logIn(*settings, "second");
  CHECK(settings->MusicOn);
  CHECK(settings->GetInstructionList() == std::vector{0, 1, 2, 3});
  settings->SetKeyPosition("Cannon", "3,4,1");
  settings->VersionUpgrade();  // at each login since the update
  CHECK(StoredSettings::Get("second_cannonVec_gra", std::string()) == "3,4,1");
  CHECK(!New<LocalSettings>()->MusicOn);  // the device's
  logIn(*settings, "first");
  CHECK(!settings->MusicOn);
  CHECK(!settings->AgreePolicy());
  // MusicOn went from false to true and back as the accounts changed, but only the assignment by
  // hand was announced. The listener refers to the local vector, so it has to go before the case
  // ends.
  CHECK(music == std::vector{false});
  Messenger::ClearListener("SwitchMusic");

  // Where the buttons are, for each way of steering.
  settings->SetKeyPosition("Joystick", "7,8,2");
  settings->SetKeyPosition("Bomb", "damaged");
  struct Case {
    const char* Button;
    bool Gravity, Reset;
    glm::vec3 Place;  // and the scale
  };
  for (const Case& c : {
           // Reset brings back Cannon's default in spite of the saved 1,2,0.5, but not the
           // Joystick's while steering by gravity. Positions were saved for gravity only, so
           // without it the defaults apply. Bomb's unreadable text also leads to its default, and
           // an unknown button leaves the zeros that place and scale start with in each round.
           Case{"Cannon", true, false, {1, 2, 0.5}},
           Case{"Cannon", true, true, {-139, -134, 1}},
           Case{"Cannon", false, false, {-139, -134, 1}},
           Case{"Joystick", true, true, {7, 8, 2}},
           Case{"Joystick", false, true, {282, -258, 1}},
           Case{"Bomb", true, false, {-349, -64, 1}},
           Case{"Unknown", true, false, {0, 0, 0}},
       }) {
    CAPTURE(std::string(c.Button));
    settings->SetIsGravity(c.Gravity);
    glm::vec3 place{};
    float scale = 0;
    settings->GetSingleKeyPosition(c.Button, place, scale, c.Reset);
    CHECK(glm::vec3(place.x, place.y, scale) == c.Place);
  }
}

TEST_CASE("each player has his own choices") {
  const OwnFolder folder;
  const auto user = UserProfile::Inst();
  const auto choices = New<LocalUserProfile>();
  user->id = 0;
  {
    const Heard heard;
    // Without an id the choice is logged and still kept, under the bare key: Plane1 is 7 below,
    // beside 2001_Plane1 with 8.
    choices->SetPlane1(7);
    CHECK(heard.Texts == std::vector<std::string>{"Id is not set Plane1"});
    CHECK_THROWS(choices->SetString("UserId", "another"));  // no script gets at what is the device's
  }
  user->id = 2001;
  choices->SetPlane1(8);
  choices->IsRevertY = true;
  choices->SetToken("secret");
  choices->SetCareereModeNew(false);
  CHECK(StoredSettings::Get("Plane1", 0) == 7);
  CHECK(StoredSettings::Get("2001_Plane1", 0) == 8);
  // The token must lie in SecretStore alone, with no trace among the ordinary settings.
  CHECK(!StoredSettings::Has("2001_Token"));
  CHECK(SecretStore::Get("2001_Token") == "secret");

  user->id = 2002;
  // The same object goes on with another id. The import has to replace what 2001 left in its
  // fields, even though 2002 has saved nothing.
  choices->ImportLocalUserData();
  CHECK(!choices->IsRevertY);
  CHECK(choices->Token().empty());
}

TEST_CASE("a player's tag tells his id to those who know how") {
  for (const int id : {1, 42, 1001, 999'999'999, 2'000'000'000}) {
    const std::string tag = PlayerTagManager::Encode(id, 9);
    // 9 is the least length, not a limit: 42 gives nine characters, while 2'000'000'000 has ten
    // digits and gives ten.
    CHECK(tag.size() == std::max<size_t>(9, std::to_string(id).size()));
    CHECK(PlayerTagManager::Decode(tag) == id);
  }
  CHECK(PlayerTagManager::Decode("7QX!") == 0);
  CHECK(PlayerTagManager::Decode(PlayerTagManager::Encode(-1, 9)) == 0);
}

TEST_CASE("small questions about the player") {
  const auto user = UserProfile::Inst();
  user->Level = 9;
  user->VSPoint = 100;
  // Both bounds are inclusive: level 9 opens what asks for 9, and 100 points are enough for 100.
  for (const auto& [type, argument, unlocked] : {std::tuple(PlaneUnlockType::level, 9, true),
                                                 {PlaneUnlockType::level, 10, false},
                                                 {PlaneUnlockType::medal, 100, true},
                                                 {PlaneUnlockType::achi, 0, false},
                                                 {PlaneUnlockType::free, 99, true}}) {
    CHECK(ProfileUtils::CheckPlaneUnlocked(type, argument) == unlocked);
  }
  CHECK(ProfileUtils::CalcVersionVal("5.0.0") == 5'000'000);
  CHECK(ProfileUtils::CompareVersion("4.9.9", "5.0.0") < 0);
  // A part that is no number counts as 0.
  CHECK(ProfileUtils::CompareVersion("5.x.1", "5.0.1") == 0);
  Clock::SetCalendar(DateTime(2019, 2, 5, 12, 0, 0), 2);
  // 23:00 on Feb 5 is 01:00 on Feb 6 with the calendar's 2 hours added, and 7 * 86400 seconds
  // later it is Feb 13.
  CHECK(ProfileUtils::MakeTimePeriod(DateTime(2019, 2, 5, 23, 0, 0).ToUnix(), 7 * 86400) ==
        "Feb 6, 2019 – Feb 13, 2019");
}
