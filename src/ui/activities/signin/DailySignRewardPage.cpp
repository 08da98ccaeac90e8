#include "ui/activities/signin/DailySignRewardPage.h"

#include "server/calls/ChestRewardResponseItem.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

void DisplayBoxItem::PlaneInfo() { RewardPreview::ShowCloseUp(rewardId, {"MainPage", "", mPageName.c_str()}); }
void DisplayBoxItem::OnLongPress(const List& param) { RewardPreview::ShowBubble(rewardId, param); }

void DailySignRewardModel::SureClick() { OnTapClose(); }

void DailySignRewardPage::OnBringIn() { InitPage(); }
void DailySignRewardPage::InitPage() {
  DailySignRewardModel& model = *StandardModel;
  const bool isDailySign = Param.Get("IsDailySign", false);
  model.IsDailySign = isDailySign;
  model.Title = LocalizeUtils::GetPopPageTitleInfo(isDailySign, Param.GetInt("dayIdx"));
  int count = 0;
  for (const auto& reward : ChestRewardResponseItem::Parse(Param["ID"].Text())) {
    const auto row = UIBindingHelper::GetItem(count++, model.ItemList);
    const bool isPlane = reward.resId.starts_with("FJ_");
    glm::vec3 euler(0), scale(1);
    row->mPageName = isDailySign ? "DailySignPage" : "NewbiePage";
    row->rewardId = reward.resId;
    row->ItemIcon = UIDataUtils::GetRewardIcon(reward.resId, euler, scale, 1, true);
    row->ItemName = LocalizeUtils::GetRewardName(reward.resId);
    row->ItemNum = LocalNumbers::Text(reward.amount);
    row->IconRotation = euler;
    row->IconScale = isPlane ? glm::vec3(1.4f) : scale;
    model.IsShowTip = isPlane;
  }
  PageHepler::RemoveMoreoutItem(count, model.ItemList);
}

}  // namespace TarnGUI
