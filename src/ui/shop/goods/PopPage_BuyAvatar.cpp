#include "ui/shop/goods/PopPage_BuyAvatar.h"

#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "platform/PurchaseWorkflow.h"
#include "profiles/goods/OwnAvatarProfile.h"
#include "profiles/goods/ResHelper.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

void PopPage_BuyAvatar::OnBringIn() {
  catId = Param.GetInt("catId");
  id = Param.Get<std::string>("id", "1001");
  const bool isFrame = catId == 1;
  const auto& table = CfgDataCollection::Get<OwnAvatarCfgData>();
  const Ref<AvatarInfo> info = isFrame ? Ref<AvatarInfo>(table->GetAvatarBoxInfo(id)) : table->GetAvatarInfo(id);
  if (!info) return HideOnceOpen();
  Title = LanguageManager::GetValue(isFrame ? "BuyAvatarBox" : "BuyAvatar");
  Icon = isFrame ? UIDataUtils::GetAvatarBoxIcon(id) : UIDataUtils::GetAvatarSprite(id);
  IconName = isFrame ? LocalizeUtils::GetAvatarBoxName(id, info->type) : LocalizeUtils::GetAvatarName(id, info->type);
  costId = info->priceType;
  CostIcon = UIDataUtils::GetResIcon(costId);
  CostVal = info->priceVal;
  MoneyEnough = ResHelper::IsResEnough(costId, CostVal, false);
}

void PopPage_BuyAvatar::OnTapBuy() {
  if (!IsOpen()) return;  // a second tap
  const auto buy = [avatar = id, isFrame = catId == 1] {
    const auto own = ProfileMgr::Get<OwnAvatarProfile>();
    isFrame ? own->PurchaseAvatarBox(avatar) : own->PurchaseAvatar(avatar);
  };
  PurchaseWorkflow::Inst()->StartPurchase(costId, CostVal, GA::ConsumePoint::无, buy);
  Hide();
}

}  // namespace TarnGUI
