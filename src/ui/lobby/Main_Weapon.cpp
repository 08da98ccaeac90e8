#include "ui/lobby/Main_Weapon.h"

#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"

namespace TarnGUI {

void Main_Weapon::SetMissileLeftAmt(int amount) { MissileNum = UIDataUtils::GetWeaponAmmount(amount); }
void Main_Weapon::SetCannonLeftAmt(int amount) { CannonNum = UIDataUtils::GetWeaponAmmount(amount); }

void Main_Weapon::RefreshWeaponInfo() {
  const auto choices = ProfileMgr::LocalUserProfile();
  const auto& prices = CfgDataCollection::Get<WeaponPriceCfgData>();
  for (const WeaponType type : {WeaponType::Cannon, WeaponType::Missile, WeaponType::MissileGr, WeaponType::Decoy}) {
    int id = choices->GetActiveWeapon(type);
    int left = ProfileMgr::Get<WeaponProfile>()->GetAmount(id);
    if (left < 1 && !prices->IsFreeWeapon(id) && prices->FreeWeaponDic.contains(type)) {
      id = prices->GetFreeWeapon(type);
      choices->SwitchWeapon(id, false);
    }
    if (prices->IsFreeWeapon(id)) left = std::numeric_limits<int>::max();

    if (type == WeaponType::Cannon) {
      CannonIcon = UIDataUtils::GetWeaponSprite(id);
      SetCannonLeftAmt(left);
    } else if (type == WeaponType::Missile) {
      MissileIcon = UIDataUtils::GetWeaponSprite(id);
      SetMissileLeftAmt(left);
    }
  }
}

static void ShowWeapons(const PageParam& param) {
  if (const auto page = FindOpenPage<MainPage>()) page->Leave("WeaponPage", param);
}
void Main_Weapon::OnTapCannon() { ShowWeapons(PageParam::Hash("index", 1)); }
void Main_Weapon::OnTapMissile() { ShowWeapons({}); }

}  // namespace TarnGUI
