#include "ui/activities/tasks/PopPage_ScoreBoxRwds.h"

#include "server/calls/ChestRewardResponseItem.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/shop/RewardPreview.h"

namespace TarnGUI {

void ScoreBoxRwdContext::OnLongPress(const List& param) { RewardPreview::ShowBubbleOfAny(rewardId, param); }

void PopPage_ScoreBoxRwds::OnBringIn() {
  Title = LanguageManager::GetValue("ActiveReward", Param.GetInt("live"));
  int count = 0;
  for (const auto& reward : ChestRewardResponseItem::Parse(Param["reward"].Text())) {
    const auto row = UIBindingHelper::GetItem(count++, ItemList);
    glm::vec3 euler(0), scale(1);
    row->rewardId = reward.resId;
    row->ItemIcon = UIDataUtils::GetRewardIcon(reward.resId, euler, scale, 1, true);
    row->ItemName = LocalizeUtils::GetRewardName(reward.resId);
    row->ItemNum = LocalNumbers::Text(reward.amount);
    row->IconRotation = euler;
    row->IconScale = scale;
  }
  PageHepler::RemoveMoreoutItem(count, ItemList);
}

void PopPage_ScoreBoxRwds::OnDismiss() { Param.Clear(); }

}  // namespace TarnGUI
