#include "ui/activities/hub/DailyFilexiblePage.h"

#include "activities/GrowFundProfile.h"
#include "activities/MedalOfHonorProfile.h"
#include "activities/TeamCarnivalProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/NewcomerCfgData.h"
#include "core/time/TimeManager.h"
#include "server/player/ProfileMgr.h"
#include "server/player/ProfileUtils.h"
#include "ui/lobby/MainPage.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/FindPage.h"

namespace TarnGUI {

static constexpr const char* kPages[] = {"Task_NewbieActivePage", "Task_DailyActivePage", "Task_NoticePage"};

bool DailyFilexiblePage::IsOutOfSevenDaysAfterRegister() {
  constexpr double kWeek = 7 * Tarn::TimeManager::SecondsPerDay;
  const double end = ProfileUtils::EndOfNewbieEvent(ProfileMgr::Get<MedalOfHonorProfile>()->RegisterTime, kWeek);
  return Tarn::TimeManager::Inst()->ServerTimestamp() > end;
}

void DailyFilexiblePage::OnBringIn() {
  IsNewbieOut = UIMark::MarkManager::HasNewbieReward() || !UIMark::MarkManager::IsNewbieOver();
  OnTapChooseIndex({IsOutOfSevenDaysAfterRegister() ? 1 : 0});
}

void DailyFilexiblePage::OnDismiss() {
  Param.Clear();
  if (const auto page = FindOpenPage<MainPage>()) page->WelcomeNewPlane();
}

void DailyFilexiblePage::OnTapChooseIndex(const List& param) {
  const int index = param.empty() ? -1 : param[0].To(-1);
  if (index < 0 || index >= std::ssize(kPages)) return;
  BtnActiveIndex = index;
  InitPage(index);
}
void DailyFilexiblePage::InitPage(int index) {
  if (index >= 0 && index < std::ssize(kPages)) ShowTabPage(kPages[index]);
}

}  // namespace TarnGUI
