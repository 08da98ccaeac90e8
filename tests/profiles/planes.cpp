/*
 * Checks which planes a player owns, selects and buys, and in which coats another player's planes
 * are seen. Ownership comes from the server as the OwnerPlanes text, while the selected planes are
 * kept in the local Prefs. At login the two meet: a stored plane that is not owned is left out of
 * the profile but stays in Prefs, until TrimInvalidSelected replaces it.
 */
#include "config/planes/PlaneCategory.h"
#include "engine/asset/Json.h"
#include "local/GameServer.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/CompatibleHelper.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "planes are read by id, and by their old names") {
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  for (const auto& [text, owned] : {
           // Order and repeats are kept: 101 and J7 both give 101. Text that holds no list, such
           // as {} or damaged, leaves the player without planes instead of failing.
           std::pair<std::string, std::vector<int>>{R"([101, "105", "J7", "odd", 999, "J10", "F35"])",
                                                    {101, 105, 101, 101, 105, 201}},
           {"{}", {}},
           {"[102]", {102}},
           {"damaged", {}},
       }) {
    CAPTURE(text);
    planes->LoadProfile(text);
    CHECK(planes->OwnerPlanes() == owned);
    CHECK(planes->HasPlane() == !owned.empty());
  }
  CHECK(CompatibleHelper::PlaneCode2Id("H20") == 417);
  CHECK(CompatibleHelper::PlaneCode2Id("j7") == 101);
  CHECK(CompatibleHelper::WeaponName2Id("MG5") == 35);
  CHECK(CompatibleHelper::WeaponName2Id("") == 0);
}

TEST_CASE_FIXTURE(Account, "the player flies only what he owns") {
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  const auto prefs = ProfileMgr::LocalUserProfile()->Prefs;
  Tell("OwnerPlanes", "[102, 105]");
  planes->SetCurrentPlane(201);
  planes->SetPlane1(201);
  planes->SetPlane2(105);
  planes->SetPlane3(102);
  planes->SetPracticePlane3(105);
  // 201 is not owned, so the current plane is 101 and slot 1 stays 0, which keeps versus mode
  // closed until a plane is set there.
  CHECK(planes->CurrentPlane == 101);
  CHECK(planes->Plane1 == 0);
  CHECK(prefs->GetInt("CurrentPlane") == 101);
  CHECK(!planes->ReadyForVersusMode());
  planes->SetPlane1(105);
  CHECK(planes->ReadyForVersusMode());
  CHECK(!planes->ReadyForActMode());
  CHECK(planes->IsSelectedPlane(101));
  CHECK(planes->IsSelectedPlane(102));
  CHECK(planes->GetOwnedPlaneCount(PlaneCategory::B) == 1);

  // The next login knows of no planes; the one after it does again.
  for (const auto& [owned, plane3] : {std::pair("", 0), {"[102, 105]", 102}}) {
    ProfileMgr::Reset();
    Tell("OwnerPlanes", owned);
    ProfileMgr::LocalUserProfile()->ImportLocalUserData();
    CHECK(ProfileMgr::Get<PlaneProfile>()->Plane3 == plane3);
    // The stored 102 outlives a login without planes; were it overwritten with 0, the next login
    // could not bring it back.
    CHECK(prefs->GetInt("Plane3") == 102);
  }
  CHECK(ProfileMgr::Get<PlaneProfile>()->PracticePlane3 == 105);

  Tell("OwnerPlanes", "[101, 105]");
  ProfileMgr::Get<PlaneProfile>()->TrimInvalidSelected();
  // 105 is still owned and stays; 102 is not, so slot 3 falls back to 101.
  CHECK(ProfileMgr::Get<PlaneProfile>()->Plane2 == 105);
  CHECK(prefs->GetInt("Plane3") == 101);
}

TEST_CASE_FIXTURE(Account, "planes are bought, some of them early") {
  const auto planes = ProfileMgr::Get<PlaneProfile>();
  Tell("Gold", 6000);
  struct Case {
    int Plane;
    PlaneState State;
    ResCost Price;
    std::string Call;
    int Gold, Diamond;  // afterwards
  };
  for (const Case& c : {
           // The rows build on each other: once 102 is bought for 5000 gold, 201 goes from Locked
           // to BuyEarly. The first three purchases are refused, so no call is sent and the price
           // taken beforehand comes back. The call ends in 1 for an unlocked plane and in 2 for an
           // early one.
           Case{101, PlaneState::Owner, {"gold", 1000}, "", 6000, 1000},
           Case{105, PlaneState::Locked, {"gold", 1}, "", 6000, 1000},
           Case{201, PlaneState::Locked, {"diamond", 300}, "", 6000, 1000},
           Case{102, PlaneState::Unlocked, {"gold", 5000}, "PurchaseNormalPlane[102,1]", 1000, 1000},
           Case{201, PlaneState::BuyEarly, {"diamond", 300}, "PurchaseNormalPlane[201,2]", 1000, 700},
       }) {
    CAPTURE(c.Plane);
    CHECK(planes->GetPlaneState(c.Plane) == c.State);
    ResHelper::SubResAmount(c.Price.CostType, c.Price.CostValue);
    planes->PurchaseNormalPlane(c.Plane);
    CHECK(Sent == (c.Call.empty() ? std::vector<std::string>() : std::vector{c.Call}));
    Sent.clear();
    CHECK(ResHelper::GetResAmount("gold") == c.Gold);
    CHECK(ResHelper::GetResAmount("diamond") == c.Diamond);
  }
  CHECK(planes->OwnerPlanes() == std::vector{101, 102, 201});
}

TEST_CASE_FIXTURE(Account, "the planes of another player are seen in the coats that he has bought last") {
  Player& other = world.Find("other");
  Answer(world, other, "Login", {});
  other.Keys.Set("OwnerPlanes", "[101, 102]");
  other.Keys.Set("Coat", R"({"101": [10100, 10101]})");
  const Value reply = Answer(world, player, "GetPlayerAirportFleet", List{other.Number});
  // The last coat listed for 101 is 10101; 102 has none and gets 0.
  CHECK(Json::Write(reply["#AirportFleet"]) == R"({"101":10101,"102":0})");
}
