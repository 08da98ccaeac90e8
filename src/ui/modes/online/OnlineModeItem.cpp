#include "ui/modes/online/OnlineModeItem.h"

#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeTimeCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "engine/text/Text.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/Sortie.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/progression/SelectPlanePage.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

void OnlineModeItem::Bind(GameMode mode) {
  mMode = mode;
  ChangeBg = UIDataUtils::GetGameModeBKG(mode);
}
GameMode OnlineModeItem::BindGameMode() const { return mMode; }
std::string OnlineModeItem::Info() const {
  const int seconds = CfgDataCollection::Get<GameModeTimeCfgData>()->GetGameTime(mMode);
  return LocalizeUtils::GetGameModeInfo(mMode, {TimeFormatter::FormatTime(seconds, TimeFormatter::TimeUnitType::t3)});
}

void OnlineModeItem::SelectPlane() {
  HasNewPlane = false;
  SelectPlanePage::Open({mMode});
}

void OnlineModeItem::StartMatch(GameMode mode) {
  if (!BattleTips::MayBegin({mode}, [=] { StartMatch(mode); })) return;
  if (RealtimeHelper::IsInGroup()) return TipsMar::Create("AlreadyInGroupRoom");
  const auto match = mode == GameMode::REALTIME_VER_QuickMatch
                         ? RealtimeHelper::GroupQuikMatch()
                         : RealtimeHelper::GroupAutoMatch(mode, RealtimeHelper::ModeList, {}, 0, true);
  match.Then([](const GroupResult& result) {
    if (!result.Success) return PageHepler::ShowDisconnectPage();
    if (!PageMgr::IsPageActice("PopPage_MatchingPage")) {
      PageMgr::ShowPopPage("PopPage_MatchingPage", {{"AutoStart", true}});
    }
  });
}

// ---------------------------------------------------------------- what frames the rows

void OnlineModesMode::BackClick() {
  if (Page->IsFinishedBringIn()) PageMgr::ShowBasePage("MainPage");
}

void OnlineModesPage::OnBringIn() {
  CoverHall();
  InitPage();
}
void OnlineModesPage::OnFinishBringIn() { Messenger::Broadcast("MSG_PageFinishBringIn", PageName); }

}  // namespace TarnGUI
