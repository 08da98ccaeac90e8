#include "ui/modes/online/REALTIME_ACTSubPage.h"

#include <algorithm>

#include "config/CfgDataCollection.h"
#include "config/modes/ACTModeOpenTimeCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "core/time/TimeManager.h"
#include "profiles/Sortie.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"

using Tarn::TimeFormatter, Tarn::TimeManager;
using UIMark::MarkManager;

namespace TarnGUI {

/// The mark under which a mode counts as seen, for a week: "ActBDB".
static std::string MarkOf(GameMode mode) { return "Act" + EnumName(mode).substr(sizeof "REALTIME_ACT_" - 1); }
static DateTime Now() { return TimeManager::Inst()->ClientTrustyNowTime(); }
static int ThisWeek() { return TimeManager::Inst()->WeekOfYear(Now()); }

// ---------------------------------------------------------------- a mode

void REALTIME_ACTItem::ItemBinding(GameMode mode, const std::vector<int>& week) {
  Bind(mode);
  weekStr = week;
  FilexibleName = LocalizeUtils::GetGameModeName(mode);
  FilexibleInfo = Info();
  LockActive = Sortie{mode}.IsOpen();
  if (!LockActive) {
    MarkVisible = false;
    return SetItemLock();
  }
  MarkVisible = !MarkManager::InstAC()->CheckIfMarkClicked_Period(MarkOf(mode), ThisWeek());
  HasNewPlane = MarkManager::HasNewCanChoosePlane(PlaneCategory::None);
}

void REALTIME_ACTItem::SetItemLock() {
  if (Sortie{mMode}.Lock() == ModeLock::Level) {
    WeekendLimite = LanguageManager::GetValue("LevelLimite", GameFuncMgr::LimitLevel(mMode));
    return;
  }
  constexpr const char* kDays[] = {"Sunday", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday"};
  List days;
  for (const int day : weekStr) days.push_back(LanguageManager::GetValue(kDays[day]));
  WeekendLimite = LanguageManager::GetValue("ModeLockedHint", days);
}
void REALTIME_ACTItem::SetTimeLable(int leftTime) {
  TimeLabel = LanguageManager::GetAddColonValue("LeftIn", AppendPos::Rear) + "<color=#93BFF4FF>" +
              TimeFormatter::FormatTime(leftTime, TimeFormatter::TimeUnitType::t3) + "</color>";
}

void REALTIME_ACTItem::Click() {
  if (!LockActive) ItemBinding(mMode, weekStr);  // a battle's report that comes late may have brought the level
  if (!LockActive) return TipsMar::Create(WeekendLimite, TipsType::Common);
  MarkVisible = false;
  MarkManager::InstAC()->SetPeriodData(MarkOf(mMode), ThisWeek());
  StartMatch(mMode);
}
void REALTIME_ACTItem::OnTapInfo() { PageMgr::ShowPopPage("PopPage_ACTInfo", {{"Mode", mMode}}); }

// ---------------------------------------------------------------- the list

void REALTIME_ACTPage::InitPage() {
  StandardModel->TitleName = LanguageManager::GetValue("ActivityModeSelection");
  ShowTabPage("REALTIME_ACTSubPage");
}

void REALTIME_ACTSubPage::OnBringIn() {
  InitPage();
  CallWhileOpen(&REALTIME_ACTSubPage::RefreshItemTime, 0, 1);
  Messenger::Broadcast<std::string>("MSG_PageBringIn", "REALTIME_ACTSubPage");
}

void REALTIME_ACTSubPage::InitPage() {
  today = Now().DayOfWeek();
  std::ranges::stable_partition(mFilexibleEnum, [](GameMode mode) { return Sortie{mode}.IsOpen(); });
  int row = 0;
  for (const GameMode mode : mFilexibleEnum) {
    UIBindingHelper::GetItem(row++, StandardModel->REALTIME_ACTItemTable)->ItemBinding(mode, GetModeWeek(mode));
  }
}

const std::vector<int>& REALTIME_ACTSubPage::GetModeWeek(GameMode mode) {
  return CfgDataCollection::Get<ACTModeOpenTimeCfgData>()->GetModeWeek(mode);
}

void REALTIME_ACTSubPage::RefreshItemTime() {
  const int left = TimeManager::Inst()->SecondsToTomorrow();
  for (const auto& row : StandardModel->REALTIME_ACTItemTable.Items()) row->SetTimeLable(left);
  if (Now().DayOfWeek() != today) InitPage();
}
void REALTIME_ACTSubPage::OnSelectPlanePageShown() {
  for (const auto& row : StandardModel->REALTIME_ACTItemTable.Items()) row->HasNewPlane = false;
}
Ref<REALTIME_ACTItem> REALTIME_ACTSubPage::GetItem(GameMode gameMode) const {
  const auto rows = StandardModel->REALTIME_ACTItemTable.Items();
  const auto found = std::ranges::find(rows, gameMode, [](const auto& row) { return row->BindGameMode(); });
  return found == rows.end() ? nullptr : *found;
}

}  // namespace TarnGUI
