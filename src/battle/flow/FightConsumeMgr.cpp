#include "battle/flow/FightConsumeMgr.h"

#include <algorithm>
#include <string>

#include "core/data/Find.h"
#include "profiles/goods/RepositoryProfile.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/ProfileMgr.h"

std::map<int, int> FightConsumeMgr::consumeWeaponAmount;
std::map<int, int> FightConsumeMgr::consumeColorSmokeAmount;

namespace {

void Count(std::map<int, int>& amounts, int id, int more) { amounts[id] = std::max(0, amounts[id] + more); }

}  // namespace

void FightConsumeMgr::ConsumeWeapon(int weaponId, int cnt) {
  if (weaponId <= 0) return;
  Count(consumeWeaponAmount, weaponId, cnt);
  ProfileMgr::Get<WeaponProfile>()->SubWeaponAmount(weaponId, cnt);
}
void FightConsumeMgr::ConsumeColorSmoke(int colorSmokeId, int cnt) {
  Count(consumeColorSmokeAmount, colorSmokeId, cnt);
  ProfileMgr::Get<RepositoryProfile>()->SubAmount("YG_" + std::to_string(colorSmokeId), cnt);
}
int FightConsumeMgr::GetConsumeWeaponAmount(int weaponId) { return Find(consumeWeaponAmount, weaponId); }
int FightConsumeMgr::GetConsumeColorSmokeAmount(int colorSmokeId) {
  return Find(consumeColorSmokeAmount, colorSmokeId);
}
const std::map<int, int>& FightConsumeMgr::GetConsumeWeapon() { return consumeWeaponAmount; }
const std::map<int, int>& FightConsumeMgr::GetConsumeColorSmoke() { return consumeColorSmokeAmount; }
void FightConsumeMgr::Clear() {
  consumeWeaponAmount.clear();
  consumeColorSmokeAmount.clear();
}
