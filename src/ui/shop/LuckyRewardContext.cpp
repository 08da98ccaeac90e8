#include "ui/shop/LuckyRewardContext.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "engine/text/Text.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

void LuckyRewardContext::Fill(const std::string& rewardId, int amount) {
  resId = rewardId;
  IsPlane = rewardId.starts_with("FJ_");
  Name = LocalizeUtils::GetRewardName(rewardId);
  BgIcon = IsPlane ? "Item_Box_2" : "Item_Box";
  Amt = IsPlane ? 1 : amount;
  glm::vec3 euler(0), scale(1);
  if (IsPlane) {
    const int planeId = ParseNumber<int>(rewardId.substr(3)).value_or(0);
    Icon = UIDataUtils::GetPlaneSamllSprite(planeId);
    const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
    CatIcon = plane ? UIDataUtils::GetPlaneCategoryIcon(plane->Category, true) : "";
  } else {
    Icon = UIDataUtils::GetRewardIcon(rewardId, euler, scale, 0, true);
  }
  IconEuler = euler;
  IconScale = scale;
  Active = true;
}

void LuckyRewardContext::Click() {
  ItemContext::Click();
  RewardPreview::ShowCloseUp(resId, {"LuckyChestPage", "", "PopPage_ChestRewardDetail"});
}
void LuckyRewardContext::OnLongPress(const List& param) { RewardPreview::ShowBubble(resId, param); }

}  // namespace TarnGUI
