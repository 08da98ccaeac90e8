#include "ui/modes/online/REALTIME_VERSubPage.h"

#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/settings/MiscCfgData.h"
#include "profiles/Sortie.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/TipsMar.h"

using UIMark::MarkManager;

namespace TarnGUI {

/// The mark under which a mode counts as seen; empty if it is never new.
static std::string RankMarkOf(GameMode mode) {
  switch (mode) {
    case GameMode::REALTIME_VER_1V1:
      return "1v1";
    case GameMode::REALTIME_VER_2V2:
      return "2v2";
    case GameMode::REALTIME_VER_4V4:
      return "4v4";
    default:
      return "";
  }
}

void REALTIME_VERItem::CellBinding(GameMode mode) {
  Bind(mode);
  RewardActive = mode == GameMode::REALTIME_VER_QuickMatch;
  RewardNum = LocalNumbers::Format("+{0:0%}", CfgDataCollection::Get<MiscCfgData>()->QuickMatchRwdAdd);
  ActiveName = LocalizeUtils::GetGameModeName(mode);
  ActiveInfo = Info();
  LockActive = !Sortie{mode}.IsOpen();
  LockInfo = LanguageManager::GetValue("LevelLimite", GameFuncMgr::LimitLevel(mode));
  const std::string mark = RankMarkOf(mode);
  MarkVisible = !mark.empty() && !LockActive && !MarkManager::InstAC()->CheckIfMarkClicked("RankMode", mark);
  HasNewPlane = MarkManager::HasNewCanChoosePlane(PlaneCategory::None);
}

void REALTIME_VERItem::Click() {
  if (LockActive) CellBinding(mMode);  // a battle's report that comes late may have brought the level
  if (LockActive) return TipsMar::Create(LockInfo, TipsType::Common);
  MarkVisible = false;
  if (const std::string mark = RankMarkOf(mMode); !mark.empty())
    MarkManager::InstAC()->SetMarkClicked("RankMode", mark);
  StartMatch(mMode);
}

// ---------------------------------------------------------------- the pages

void REALTIME_VERPage::InitPage() {
  StandardModel->TitleName = LanguageManager::GetValue("ChoiceOfRankingMode");
  ShowTabPage("REALTIME_VERSubPage");
}

void REALTIME_VERSubPage::OnBringIn() { InitPage(); }
void REALTIME_VERSubPage::InitPage() {
  int row = 0;
  for (const GameMode mode : {GameMode::REALTIME_VER_QuickMatch, GameMode::REALTIME_VER_4V4, GameMode::REALTIME_VER_2V2,
                              GameMode::REALTIME_VER_1V1}) {
    UIBindingHelper::GetItem(row++, StandardModel->REALTIME_VERItemTable)->CellBinding(mode);
  }
}
void REALTIME_VERSubPage::OnSelectPlanePageShown() {
  for (const auto& row : StandardModel->REALTIME_VERItemTable.Items()) row->HasNewPlane = false;
}

}  // namespace TarnGUI
