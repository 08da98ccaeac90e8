#include "config/economy/PremiumCfgData.h"
#include "profiles/goods/PremiumProfile.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/goods/VipProfile.h"
#include "server/player/ProfileMgr.h"
#include "tests/profiles/Account.h"

static std::string Amounts(const RepositoryProfile& items) {
  std::string list;
  for (const RepositoryRes& item : items.GetAllRes()) list += item.id + ":" + std::to_string(item.amount) + " ";
  return list;
}

TEST_CASE_FIXTURE(Account, "items stand in their order, and follow what the player does") {
  const auto items = ProfileMgr::Get<RepositoryProfile>();
  items->LoadProfile(R"({"GMK_1": 3, "Unknown": 1, "VIP_1": "2", "Free": 0, "DB_1": "x", "DJ_1": 1})");
  CHECK(Amounts(*items) == "DJ_1:1 VIP_1:2 GMK_1:3 ");
  CHECK(items->GetAllRes()[2].sellPrice == 50);
  items->SubAmount("GMK_1", 5);
  items->SubAmount("Free", 1);
  items->AddAmount("Unknown", 1);
  items->AddAmount("Free", 1);
  items->AddAmount("VIP_1", 1);
  CHECK(Amounts(*items) == "DJ_1:1 VIP_1:3 GMK_1:0 Free:1 ");
  CHECK(items->IsEnough("VIP_1", 3));
  CHECK(!items->IsEnough("VIP_1", 4));
  for (const char* text : {"[1]", "7", ""}) {
    items->LoadProfile(text);
    CHECK(items->IsRepositoryEmpty());
  }
}

TEST_CASE_FIXTURE(Account, "items are used and sold") {
  const auto items = ProfileMgr::Get<RepositoryProfile>();
  items->TryAutoSellOutdateExpiredDB();
  CHECK(Sent.empty());
  // It is 15 November: the first has been out of date for 36 days, the second for 26, the third never is.
  Tell("Repo", R"({"GMK_1": 3, "DJ_1": 2, "VIP_1": 1, "DB_1": 4, "DB_2": 5, "DB_3": 6})");
  Tell("Gold", 0);
  items->TryAutoSellOutdateExpiredDB();
  items->SellRepositoryRes("GMK_1", 2);
  items->UseRepositoryRes("DJ_1", 2);
  items->UseRepositoryRes("VIP_1", 1);
  CHECK(Sent == std::vector<std::string>{R"(SellRepositoryResBatch["{\"DB_1\":4}"])", R"(SellRepositoryRes["GMK_1",2])",
                                         R"(UseRepositoryRes["DJ_1",2])", R"(UseRepositoryRes["VIP_1",1])"});
  CHECK(Amounts(*items) == "GMK_1:1 DB_2:5 DB_3:6 ");
  CHECK(ResHelper::GetResAmount("gold") == 108);
  CHECK(ProfileMgr::Get<PremiumProfile>()->GetTimeLeft(7) == 7200);
  CHECK(ProfileMgr::Get<VipProfile>()->GetLeftTime() == 86400);
}

TEST_CASE_FIXTURE(Account, "VIP time is bought, and runs out") {
  const auto vip = ProfileMgr::Get<VipProfile>();
  CHECK(!vip->IsVip());
  CHECK(!vip->PurchaseVip(2));
  CHECK(Sent.empty());
  ResHelper::SubResAmount("diamond", 100);
  CHECK(vip->PurchaseVip(1));
  CHECK(ResHelper::GetResAmount("diamond") == 900);
  CHECK(vip->GetLeftTime() == 7 * 86400);
  Wait(7 * 86400 - 1);
  CHECK(vip->IsVip());
  Wait(1);
  CHECK(!vip->IsVip());
}

TEST_CASE_FIXTURE(Account, "boosts last for their time, and a battle keeps those that it began with") {
  const auto boosts = ProfileMgr::Get<PremiumProfile>();
  const std::string now = "1700000000", hour = "1700003600";
  struct Case {
    std::string Text;
    PremiumType Type;
    float Left;
  };
  for (const Case& c : {
           Case{R"({"7": "3600@)" + now + R"("})", PremiumType::Exp, 3600},
           Case{R"({"7": "3600@1699999000"})", PremiumType::Exp, 2600},
           Case{R"({"7": "3600@1600000000"})", PremiumType::Exp, 0},
           Case{R"({"1": ")" + hour + R"("})", PremiumType::Gold, 3600},
           Case{R"({"1": ")" + hour + R"(@5@5"})", PremiumType::Gold, 3600},
           Case{R"({"1": "-5@1800000000"})", PremiumType::Gold, 0},
           Case{R"({"odd": "1", "8": ")" + hour + R"(", "7": "x", "3": ")" + hour + R"("})", PremiumType::Attack, 3600},
           Case{"[]", PremiumType::Exp, 0},
       }) {
    CAPTURE(c.Text);
    boosts->LoadProfile(c.Text);
    CHECK(boosts->GetTimeLeft(c.Type) == c.Left);
    CHECK(boosts->IsAnyActive() == (c.Left > 0));
  }

  boosts->LoadProfile(R"({"7": ")" + hour + R"(", "3": ")" + hour + R"("})");
  CHECK(boosts->GetAllActivePremium() == std::vector{7, 3});
  CHECK(boosts->Snapshot().ToJson() == "[1,3]");
  boosts->LoadProfile("{}");
  CHECK(boosts->Snapshot().exp);
  boosts->TakeSnapshoot();
  CHECK(boosts->Snapshot().ToJson() == "");

  PremiumSnapshot other;
  for (const auto& [text, kept] : {std::pair(R"([1, 7, "odd", 4])", "[1,4]"), {"[2]", "[2]"}, {"", ""}}) {
    other.FromJson(text);
    CHECK(other.ToJson() == kept);
  }
}
