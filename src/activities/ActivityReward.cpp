#include "activities/ActivityReward.h"

#include "platform/GameAnalysis.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

void ShowActivityReward(const std::vector<ChestRewardResponseItem>& rewards) {
  if (!PageMgr::IsPageActice("Task_DailyActivePage")) return;
  GA::GameAnalysis::ActivityTotalRwd(rewards);
  PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
}
