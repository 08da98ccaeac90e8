#include "profiles/ResHelper.h"

#include "server/UserProfile.h"

int ResHelper::GetResAmount(const std::string& resId) {
  const auto user = UserProfile::Inst();
  if (resId == "diamond") return user->Diamond();
  if (const int* amount = user->Balance(resId).Amount) return *amount;
  return NotBuilt("RepositoryProfile.GetAmount");
}
