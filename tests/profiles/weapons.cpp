#include "config/weapons/WeaponType.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "weapons are counted, and told to other players as the server wrote them") {
  const auto weapons = ProfileMgr::Get<WeaponProfile>();
  struct Case {
    std::string Text;
    std::map<int, int> Amounts;
    std::string Told;  // of 12, 11, 21
  };
  for (const Case& c : {
           Case{R"({"12": 5, "STDM": "3", "99": 1, "21": -2, "13": "many"})",
                {{12, 5}, {11, 3}, {99, 0}, {21, 0}, {13, 0}},
                R"({"12":5,"21":-2})"},
           Case{"[5]", {{12, 0}}, "{}"},
       }) {
    weapons->LoadProfile(c.Text);
    for (const auto& [id, amount] : c.Amounts) CHECK(weapons->GetAmount(id) == amount);
    CHECK(weapons->PruneJsonContent({12, 11, 21}) == c.Told);
  }
}

TEST_CASE_FIXTURE(Account, "a weapon that is used up gives way, and a new one becomes active") {
  const auto weapons = ProfileMgr::Get<WeaponProfile>();
  const auto choices = ProfileMgr::LocalUserProfile();
  Tell("MissileGr", R"({"11": 1, "21": 1, "12": 5})");
  choices->SwitchWeapon(12, false);
  weapons->SubWeaponAmount(12, 4);
  weapons->VerifyActiveWeapon();
  CHECK(choices->GetActiveWeapon(WeaponType::Missile) == 12);
  weapons->SubWeaponAmount(12, 4);
  CHECK(weapons->GetAmount(12) == 0);
  weapons->VerifyActiveWeapon();
  CHECK(choices->GetActiveWeapon(WeaponType::Missile) == 11);

  for (const auto& [failure, amount, gold] : {std::tuple(400, 0, 100'000), {0, 20, 99'000}}) {
    Failure = failure;
    Sent.clear();
    ResHelper::SubResAmount("gold", 1000);
    weapons->RequestPurchase(13, 2, true);
    CHECK(Sent.at(0) == "PurchaseWeapon[13,2,1]");
    CHECK(weapons->GetAmount(13) == amount);
    CHECK(ResHelper::GetResAmount("gold") == gold);
    CHECK(choices->GetActiveWeapon(WeaponType::Missile) == (amount ? 13 : 11));
  }
}
