#include "ui/shop/goods/PopPage_BuyWeapon.h"

#include "config/CfgDataCollection.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "config/weapons/WeaponPriceCfgData.h"
#include "core/events/Messenger.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "platform/PurchaseWorkflow.h"
#include "platform/Utility.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/planes/WeaponProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

static std::string DescribeAttributes(int weaponId) {
  const auto table = CfgDataCollection::Get<WeaponAttrCfgData>();
  const auto weapon = table->GetWeaponAttr(weaponId);
  std::string lines;
  if (!weapon) return lines;
  for (const auto& [type, value] : weapon->Attr) {
    if (table->IsIgnoreOnUI(type)) continue;
    if (!lines.empty()) lines += '\n';
    lines += LocalNumbers::Format("{0}: <color=#5cff6a>{1}</color>", LocalizeUtils::GetWeaponEffectAttr(type), value);
  }
  return lines;
}

void PopPage_BuyWeapon::OnBringIn() {
  weaponId = Param.GetInt("id");
  times = Param.GetInt("times", 1);
  const auto wares = CfgDataCollection::Get<WeaponPriceCfgData>()->GetWeaponWares(weaponId);
  if (!wares || times < 1) return HideOnceOpen();
  Title = LocalizeUtils::GetWeaponName(weaponId);
  WeaponIcon = UIDataUtils::GetWeaponSprite(weaponId);
  WeaponAttr = DescribeAttributes(weaponId);
  BuyAmt = LocalizeUtils::GetWeaponAmmoStr(wares->Amount * times);
  costId = wares->Price.CostType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  CostVal = times * wares->Price.CostValue;
  MoneyEnough = ResHelper::IsResEnough(costId, CostVal, false);
  Messenger::Broadcast("MSG_PageBringIn", "PopPage_BuyWeapon");
}

void PopPage_BuyWeapon::OnTapBuy() {
  if (!IsOpen()) return;  // a second tap
  if (!Common::Utility::InternetReachabe()) return PageHepler::ShowDisconnectPage();
  const auto buy = [id = weaponId, count = times, isTutorial = TutorialMgr::IsWork()] {
    ProfileMgr::Get<WeaponProfile>()->RequestPurchase(id, count, isTutorial);
  };
  PurchaseWorkflow::Inst()->StartPurchase(costId, CostVal, GA::ConsumePoint::购买武器兑换不足金币, buy);
  Hide();
}
void PopPage_BuyWeapon::OnDismiss() { Messenger::Broadcast("MSG_PageDismiss", "PopPage_BuyWeapon"); }

}  // namespace TarnGUI
