#include "server/ProfileUtils.h"

#include "app/content/GameConfig.h"
#include "engine/type/Log.h"

bool ProfileUtils::CheckPlaneUnlocked(PlaneUnlockType, int) { return NotBuilt("ProfileUtils.CheckPlaneUnlocked"); }

CurrencySymbol ProfileUtils::GetCurrencySymbol() {
  const bool china = GameFramework::GameConfig::Region() == GameFramework::ServerRegion::China;
  return china ? CurrencySymbol::CNY : CurrencySymbol::USD;
}
