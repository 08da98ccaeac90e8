#include "ui/activities/hub/DailyActivePage.h"

#include "core/time/TimeManager.h"
#include "engine/type/Type.h"
#include "text/LanguageManager.h"
#include "ui/UIDataUtils.h"
#include "ui/activities/hub/ExceptCouponPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

using UIMark::MarkManager;

void DailyActivePage::OnCreate() { BtnList.OnItemSelect += {this, &DailyActivePage::BtnList_OnItemSelect}; }

void DailyActivePage::OnBringIn() {
  TryRefreshStaleData();
  SetBtn();
  CallWhileOpen(&DailyActivePage::CheckStale, 3, 3);
  if (rect) rect->SetPosition(1, 1);
}

// ---------------------------------------------------------------- tabs

bool DailyActivePage::IsSwitchToNewDay() {
  const std::string today = UIDataUtils::GetFormatTime(Tarn::TimeManager::Inst()->ClientTrustyNowTime());
  return std::exchange(_today, today) != today;
}
void DailyActivePage::SetBtnInfo() {
  const auto types = ActivityInfo::All();
  _allActivityList = std::vector<ActivityInfo>(types.begin(), types.end());
}
bool DailyActivePage::TryRefreshStaleData() {
  if (IsSwitchToNewDay()) {
    SetBtnInfo();
    return true;
  }
  bool isStale = false;
  for (ActivityInfo& activity : _allActivityList) isStale |= activity.RefreshStaleIfNeed();
  return isStale;
}
void DailyActivePage::CheckStale() {
  if (TryRefreshStaleData()) SetBtn();
}

void DailyActivePage::SetBtn() {
  int count = 0;
  for (const ActivityInfo& activity : _allActivityList) {
    if (activity.id == 0) continue;
    const auto button = UIBindingHelper::GetItem(count++, BtnList);
    button->actType = activity.type;
    button->actId = activity.id;
    button->NameLabel = activity.title;
    button->TimeLable = activity.theme;
    button->IconActive = !ActivityInfo::IsAlwaysThere(activity.type);
    button->BtnOutImage = "Tag_1";
    button->BtnText = LanguageManager::GetValue("LimitedTime");
  }
  PageHepler::RemoveMoreoutItem(count, BtnList);
  ConfirmPage::TakeBack("ConfirmExchange");
  BtnList_OnItemSelect(BtnList.GetItem(0));
}

void DailyActivePage::BtnList_OnItemSelect(const Ref<ItemContext>& item) {
  const auto chosen = item.As<DailyActiveBtn>();
  if (!chosen) return;
  for (const auto& button : BtnList.Items()) button->BtnActive = button == chosen;
  if (chosen->actType == ActivityType::GiftCode) {
    ShowTabPage("Task_SubCouponPage");
  } else if (const auto tasks = ShowTabPage("Task_SubExceptCouponPage").As<ExceptCouponPage>()) {
    tasks->RefreshPage(chosen->actType);
  }
  BtnList.SelectedItem = nullptr;
  MarkManager::StoreOa(EnumName(chosen->actType), chosen->actId);
}

// ---------------------------------------------------------------- red dots

void DailyActivePage::Update() {
  if (Shown) RefreshMark();
}
void DailyActivePage::RefreshMark() {
  for (const auto& button : BtnList.Items()) {
    const std::string name = EnumName(button->actType);
    button->MarkVisible = MarkManager::IsNewOa(name, button->actId) || MarkManager::HasRewardToReceive(name);
  }
}

}  // namespace TarnGUI
