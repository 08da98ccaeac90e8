#include "ui/activities/signin/DailySignPage.h"

#include "activities/DailySignRwdProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/DailySignRwdCfgData.h"
#include "core/events/Messenger.h"
#include "engine/tween/Animate.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/pages/FindPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void DailySignItem::Click() {
  const auto profile = ProfileMgr::Get<DailySignRwdProfile>();
  bool canReceive;
  if (profile->GetCurrentDayIdx(canReceive) == dayIdx && canReceive) return profile->ReceiveDailySignRwd(dayIdx);
  PageMgr::ShowPopPage("DailySignRewardPage", PageParam::Hash("ID", reward, "dayIdx", dayIdx, "IsDailySign", true));
}

void DailySignPage::OnBringIn() {
  todayItem = nullptr;
  InitPage();
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&DailySignPage::InitPage));
  ProfileMgr::Get<DailySignRwdProfile>()->TryRefreshRefreshDailySignRwd();
}
void DailySignPage::OnNewPeriod() { ProfileMgr::Get<DailySignRwdProfile>()->TryRefreshRefreshDailySignRwd(); }
void DailySignPage::OnDismiss() {
  if (const auto page = FindOpenPage<MainPage>()) page->WelcomeNewPlane();
}

void DailySignPage::InitPage() {
  const auto profile = ProfileMgr::Get<DailySignRwdProfile>();
  bool canReceive;
  const int today = profile->GetCurrentDayIdx(canReceive);
  int day = 0;
  for (const std::string& reward :
       CfgDataCollection::Get<DailySignRwdCfgData>()->GetRewardsWithScheme(profile->RewardScheme())) {
    const auto row = UIBindingHelper::GetItem(day++, StandardModel->ItemList);
    const auto items = ChestRewardResponseItem::Parse(reward);
    const auto item = items.empty() ? ChestRewardResponseItem() : items.front();
    const bool isToday = day == today;
    row->dayIdx = day;
    row->reward = reward;
    row->RewardNum = item.amount;
    row->DayNum = isToday ? LanguageManager::GetValue("Today") : LanguageManager::GetValue("DailyCount", day);
    row->TodayColor = isToday ? Color{1, 1, 1, 1} : UIDataUtils::BLUE_TXT_COLOR;
    row->CanReceive = isToday && canReceive;
    if (row->CanReceive) todayItem = row;
    row->IsGet = day <= today && row != todayItem;
    glm::vec3 euler(0), scale(1);
    row->RewardIcon = UIDataUtils::GetRewardIcon(item.resId, euler, scale, 0, true);
    row->IconRotation = euler;
    row->IconScale = ChestRewardResponseItem::PlaneOf(item.resId) ? glm::vec3(0.95f) : scale;
  }
  PageHepler::RemoveMoreoutItem(day, StandardModel->ItemList);
}

void DailySignPage::OnReceiveTodayReward() {
  if (!todayItem || todayItem->CanReceive) return;
  const auto item = std::exchange(todayItem, nullptr);
  item->IsGet = true;
  const auto stamp = itemParent ? itemParent->Child(item->PositionIndex).Find("Mask/GetIcon") : nullptr;
  if (!stamp) return;
  ScaleTo(stamp, stamp->LocalScale(), tweenTime).From(glm::vec3(startScale)).Ease(curve).RealTime();
}

}  // namespace TarnGUI
