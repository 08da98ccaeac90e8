#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/ResHelper.h"
#include "tests/profiles/Account.h"

TEST_CASE_FIXTURE(Account, "a price is taken before the goods are asked for, and one purchase may lead to the next") {
  constexpr auto kNothing = GA::ConsumePoint::无;
  const auto workflow = PurchaseWorkflow::Inst();
  std::vector<int> left;  // at each purchase
  const auto note = [&] { left.push_back(ResHelper::GetResAmount("gold")); };
  Tell("Gold", 100);
  workflow->StartPurchase("gold", 60, kNothing, [&] {
    note();
    workflow->StartPurchase(ResCost("gold", 40), kNothing, note);
  });
  CHECK(left == std::vector{40, 0});
  workflow->CallPurchaseSuccessHandle();
  CHECK(left.size() == 2);

  // When the player hasn't enough, nothing is taken, and the goods wait.
  workflow->StartPurchase("gold", 5, kNothing, note);
  CHECK(left.size() == 2);
  workflow->CallPurchaseSuccessHandle();
  CHECK(left == std::vector{40, 0, 0});
}
