#include "ui/activities/rewards/PopPage_ChestRewardDetail.h"

#include "config/CfgDataCollection.h"
#include "config/economy/LuckyChestCfgData.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "text/LocalizeUtils.h"

namespace TarnGUI {

void PopPage_ChestRewardDetail::OnBringIn() {
  const int chestId = Param.Get("id", 2);
  Title = LocalizeUtils::GetLuckyChestName(chestId);
  if (scroll) scroll->SetPosition(1, 1);
  Run(MakeList(chestId));
}

void PopPage_ChestRewardDetail::OnDismiss() { StopAllTasks(); }

Routine PopPage_ChestRewardDetail::MakeList(int chestId) {
  constexpr int kAtOnce = 10;
  const auto& chests = CfgDataCollection::Get<LuckyChestCfgData>();
  int count = 0;
  for (const int plane : chests->GetAllRewardPlaneList(chestId)) {
    UIBindingHelper::GetItem(count++, RewardList)->Fill("FJ_" + std::to_string(plane), 1);
  }
  for (int i = count; i < RewardList.Count(); i++) RewardList.GetItem(i)->Active = false;
  co_await NextFrame;
  for (const std::string& reward : chests->GetAllRewardOtherList(chestId)) {
    for (const auto& item : ChestRewardResponseItem::Parse(reward)) {
      UIBindingHelper::GetItem(count++, RewardList)->Fill(item.resId, item.amount);
      if (count % kAtOnce == 0) co_await NextFrame;
    }
  }
}

}  // namespace TarnGUI
