/*
 * Counts the player's weapons by id and keeps the active ones usable. Loading fills the counts
 * from the server, and battles then change them in memory only. Which weapon is active belongs to
 * the local user profile, which this code asks to switch when a weapon runs out or a purchase
 * succeeds.
 */
#include "profiles/planes/WeaponProfile.h"

#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/data/Find.h"
#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/text/Text.h"
#include "platform/GameAnalysis.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/records/CompatibleHelper.h"
#include "server/calls/AsyncJsonRPC.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/pages/TipsMar.h"

void WeaponProfile::Load(const std::string& jsonContent) {
  _amounts.clear();
  const Value weapons = Json::Parse(jsonContent);
  for (const auto& [name, amount] : weapons.Entries()) {
    const int id = ParseNumber<int>(name.Text).value_or(CompatibleHelper::WeaponName2Id(name.Text));
    // Drops weapons without attributes, including names that led to no known id.
    if (!CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(id)) continue;
    _amounts[id] = ParseNumber<int>(amount.Text()).value_or(0);
  }
}

int WeaponProfile::GetAmount(int weaponId) const { return std::max(Find(_amounts, weaponId), 0); }
void WeaponProfile::AddWeaponAmount(int weaponId, int amount) {
  // Both ends are held at 0: 2 minus 5 leaves 0, and a stored -3 plus 5 gives 5, because
  // `GetAmount` already reads it as 0.
  _amounts[weaponId] = std::max(GetAmount(weaponId) + amount, 0);
}

void WeaponProfile::VerifyActiveWeapon() {
  const auto choices = ProfileMgr::LocalUserProfile();
  for (const auto& [type, freeWeapon] : CfgDataCollection::Get<WeaponPriceCfgData>()->FreeWeaponDic) {
    // Only types that have a free weapon are looked at. The free weapon's own count isn't checked,
    // so it may stand at 0.
    if (GetAmount(choices->GetActiveWeapon(type)) < 1) choices->SwitchWeapon(freeWeapon, true);
  }
}

void WeaponProfile::BroadcastMsgAfterSwitch(int weaponId) const {
  Messenger::Broadcast("SwitchActiveWeapon");
  const bool known = CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(weaponId) != nullptr;
  if (known) Messenger::Broadcast("SwitchMissileInMenu", weaponId);
}

void WeaponProfile::RequestPurchase(int weaponId, int times, bool isTutorial) {
  const auto call = ResHelper::RequestPurchase("PurchaseWeapon", {weaponId, times, isTutorial ? 1 : 0});
  AsyncJsonRPC::OnRequestSuccess(
      call, [=, self = Ref(this)](const JsonRPCResult&) { self->HandleAfter_PurchaseWeapon(weaponId); });
}
void WeaponProfile::HandleAfter_PurchaseWeapon(int weaponId) {
  TipsMar::Create("PurchaseSuccess", TipsType::Common);
  ProfileMgr::LocalUserProfile()->SwitchWeapon(weaponId, true);
  // Comes after the switch, so that what is saved includes the new active weapon.
  ProfileMgr::LocalUserProfile()->Save();  // the game may end without warning
  const auto wares = CfgDataCollection::Get<WeaponPriceCfgData>()->GetWeaponWares(weaponId);
  if (wares) GA::GameAnalysis::GA_PurchaseWeapon(wares->Price, weaponId);
}
