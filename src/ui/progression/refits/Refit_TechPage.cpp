#include "ui/progression/refits/Refit_TechPage.h"

#include "app/Utils.h"
#include "config/CfgDataCollection.h"
#include "config/refits/TechCfgData.h"
#include "config/refits/TechLimitCfgData.h"
#include "core/data/Find.h"
#include "core/events/Messenger.h"
#include "engine/ui/layout/Box.h"
#include "hangar/Han.h"
#include "profiles/planes/TechnologyProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/TipsMar.h"
#include "ui/widgets/layout/ScrollRectExtend.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a technology

void TechItemContext::Refresh() {
  const int planeId = Han::Inst()->CurrentPlaneId;
  const auto& tree = CfgDataCollection::Get<TechCfgData>();
  const auto& limits = CfgDataCollection::Get<TechLimitCfgData>();
  const auto& levels = ProfileMgr::Get<TechnologyProfile>()->GetTechRecordDic(planeId);
  const int techId = tree->GetTechIdOnPosition(planeId, TechPos);
  const int level = Find(levels, techId), max = limits->GetPlaneTechnologyMaxLevel(planeId, techId);
  IsOpen = tree->IsOpen(planeId, TechPos, levels);
  IsMax = IsOpen && level >= max;
  TechIcon = IsOpen ? limits->GetTechIconName(techId) : "Tech_Lock_2";
  ProgressStr = IsOpen ? LocalNumbers::Format("{0}/{1}", std::min(level, max), max) : "";
  const bool isPlain = TechPos == 1 || TechPos == 13;
  LineIcon = !IsMax ? "Tech_Connection_DeActive" : isPlain ? "Tech_Connection_Active_1" : "Tech_Connection_Active_2";
}

void TechItemContext::Click() {
  ItemContext::Click();
  if (IsOpen) PageMgr::ShowPopPage("PopPage_TechUpgrade", PageParam::Hash("techPos", TechPos.GetValue()));
}

// ---------------------------------------------------------------- the tree

void Refit_TechPage::OnCreate() {
  struct Place {
    int Row, Side;  // 1 is right of the middle
  };
  static constexpr Place kPlaces[] = {{0, 0},  {1, 0}, {2, 1},  {2, -1}, {3, 1}, {3, -1}, {4, 0},  {5, 1},
                                      {5, -1}, {6, 1}, {6, -1}, {7, 0},  {8, 0}, {9, 1},  {9, -1}, {10, 0}};
  int pos = 0;
  for (const auto& [row, side] : kPlaces) {
    const auto item = UIBindingHelper::GetItem(pos, TechTree);
    item->TechPos = ++pos;
    item->AnchorPos = glm::vec2(side * offsetX, -(paddingTop + row * offestY));
  }
}

void Refit_TechPage::OnBringIn() {
  Refresh(Han::Inst()->CurrentPlaneId);
  Messenger::AddListener("ChangePlane", WhileOpen(&Refit_TechPage::Refresh));
  Messenger::AddListener("TechnologyUpdate", WhileOpen(&Refit_TechPage::OnTechnologyUpdate));
  Messenger::AddListener("TechUpgradeSuccess", WhileOpen(&Refit_TechPage::TellSuccess));
}
void Refit_TechPage::OnDismiss() { currentPlaneId = 0; }

void Refit_TechPage::OnTechnologyUpdate() { Refresh(Han::Inst()->CurrentPlaneId); }
void Refit_TechPage::TellSuccess() { TipsMar::Create("UpgradeSuccessful"); }

void Refit_TechPage::Refresh(int planeId) {
  allowAutoMove = std::exchange(currentPlaneId, planeId) != planeId;
  Progress = Tarn::Utils::CaclTechProgress(planeId);
  ProgressStr = LanguageManager::GetAddColonValue("UpgradeTech", AppendPos::Rear) +
                LocalNumbers::Format("{0:0%}", Progress.GetValue());
  for (const auto& row : TechTree.Items()) row->Refresh();
  if (std::exchange(allowAutoMove, false)) ScrollToNext();
}

/// Scrolls to the first technology that the player can still improve.
void Refit_TechPage::ScrollToNext() {
  const int count = scroll ? scroll->Content->ChildCount() : 0;
  if (count == 0) return;
  const auto rows = TechTree.Items();
  const auto next = std::ranges::find(rows, false, [](const auto& row) { return row->IsMax.GetValue(); });
  const int index = std::min(static_cast<int>(next - rows.begin()), count - 1);
  ScrollRectExtend::Move2TargetPosition(scroll, &Box::Need(scroll->Content->Child(index)), 0.2f);
}

}  // namespace TarnGUI
