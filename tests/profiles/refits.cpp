#include "config/EquipmentType.h"
#include "core/events/Messenger.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "equipment goes from level to level, and then to the next star") {
  const auto equipment = ProfileMgr::Get<EquipmentProfile>();
  const auto upgrade = [&](int price) {
    ResHelper::SubResAmount("gold", price);
    bool agreed = false;
    equipment->UpgradeEquipment(101, 1, [&] { agreed = true; });
    const auto own = equipment->GetEquipmentRecordItem(101, 1);
    return std::tuple(own.star, own.level, agreed, ResHelper::GetResAmount("gold"));
  };
  Failure = 400;
  CHECK(upgrade(10) == std::tuple(0, 0, false, 100'000));
  Failure = 0;
  Sent.clear();
  CHECK(upgrade(10) == std::tuple(1, 0, true, 99'990));
  CHECK(upgrade(20) == std::tuple(1, 1, true, 99'970));
  CHECK(upgrade(30) == std::tuple(2, 0, true, 99'940));
  CHECK(upgrade(40) == std::tuple(2, 1, true, 99'900));
  CHECK(upgrade(40) == std::tuple(2, 1, false, 99'900));  // nothing is left to buy
  CHECK(Sent.size() == 4);

  Tell("Equipment", R"({"101": {"1": {"star": 1}, "2": {"star": 5}}, "105": {"1": {"star": 4, "lev": 2}},
                        "odd": {"1": {"star": 9}}})");
  CHECK(equipment->GetOwnedEquipmentMaxStar(EquipmentType::Engine) == 4);
  CHECK(equipment->GetOwnedEquipmentMaxStar(EquipmentType::Radar) == 0);
  CHECK(equipment->PruneJsonContent({105, 102}) == R"({"105":{"1":{"star":4,"lev":2}}})");
}

TEST_CASE_FIXTURE(Account, "technologies are raised one by one, up to their limit") {
  const auto technologies = ProfileMgr::Get<TechnologyProfile>();
  std::string told;
  Messenger::AddListener("TechnologyUpdate", [&] { told = technologies->GetJsonContent(); });
  Tell("OwnerTechnology", R"({"J10": {"5": 1}, "101": {"7": 0}})");
  Messenger::ClearListener("TechnologyUpdate");
  CHECK(told == technologies->GetJsonContent());
  CHECK(technologies->GetTechLevel(105, 5) == 1);
  for (const auto& [failure, price, level, gold] : {std::tuple(400, 100, 0, 100'000),
                                                    {0, 100, 1, 99'900},
                                                    {0, 200, 2, 99'700},
                                                    {0, 300, 2, 99'700}}) {  // nothing is left to buy
    Failure = failure;
    ResHelper::SubResAmount("gold", price);
    technologies->UpgradeTechnology(101, 7);
    CHECK(technologies->GetTechLevel(101, 7) == level);
    CHECK(technologies->IsFullTech(101) == (level == 2));
    CHECK(ResHelper::GetResAmount("gold") == gold);
  }
  CHECK(technologies->GetFullTechCount() == 1);
}

TEST_CASE_FIXTURE(Account, "a plane wears the coat that was bought for it, and the player looks at it once") {
  const auto coats = ProfileMgr::Get<CoatProfile>();
  std::vector<int> changed;
  const Action<int> listener = [&](int plane) { changed.push_back(plane); };
  Messenger::AddListener("UpdateActiveCoat", listener);
  CHECK(coats->GetActiveCoat(101) == 10100);
  CHECK_FALSE(coats->SetActiveCoat(101, 10101, false));

  for (const auto& [failure, worn, diamonds] : {std::tuple(400, 10100, 1000), {0, 10101, 900}}) {
    Failure = failure;
    ResHelper::SubResAmount("diamond", 100);
    coats->PurchaseCoatCommon(101, 10101);
    CHECK(coats->GetActiveCoat(101) == worn);
    CHECK(ResHelper::GetResAmount("diamond") == diamonds);
  }
  CHECK(changed == std::vector<int>{101});
  CHECK(coats->GetOwnedCosts(101) == std::vector<int>{10100, 10101});

  CHECK(coats->HasNewOwnCoat(101));
  coats->SetNewOwnCoatChecked(101, 10101);
  CHECK_FALSE(coats->HasNewOwnCoat(101));
  Tell("Coat", R"({"101": ["odd", "10101"]})");
  CHECK(coats->GetOwnedCosts(101) == std::vector<int>{10100, 10101});
  // A coat may come before its plane.
  Tell("Coat", R"({"102": [10200], "101": [10101]})");
  CHECK(coats->GetAllOwendCoats() == std::vector<int>{10100, 10101, 10200});
  Tell("Coat", "{}");
  CHECK(coats->GetActiveCoat(101) == 10100);
  Messenger::RemoveListener("UpdateActiveCoat", listener);
}

TEST_CASE_FIXTURE(Account, "pages that follow the player's money see what he has after a failure") {
  const auto equipment = ProfileMgr::Get<EquipmentProfile>();
  const auto technologies = ProfileMgr::Get<TechnologyProfile>();
  const auto coats = ProfileMgr::Get<CoatProfile>();
  bool isShown = false;
  const Action<> page = [&] {
    isShown = equipment->GetEquipmentRecordItem(101, 1).star > 0 || technologies->GetTechLevel(101, 7) > 0 ||
              coats->IsCoatAvailable(101, 10101);
  };
  Messenger::AddListener("MoneyUpdate", page);
  // The server can't be reached, or refuses and tells the balances of money.
  for (const int failure : {503, 0}) {
    Failure = failure;
    for (const Action<>& buy : std::vector<Action<>>{[&] { equipment->UpgradeEquipment(101, 1, {}); },
                                                     [&] { technologies->UpgradeTechnology(101, 7); },
                                                     [&] { coats->PurchaseCoatCommon(101, 10101); }}) {
      player.Keys.Set("Gold", 0);
      player.Keys.Set("Diamond", 0);
      ResHelper::SubResAmount("gold", 1);
      isShown = true;
      buy();
      CHECK_FALSE(isShown);
    }
  }
  Messenger::RemoveListener("MoneyUpdate", page);
}
