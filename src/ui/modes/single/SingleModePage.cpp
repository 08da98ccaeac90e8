#include "ui/modes/single/SingleModePage.h"

#include "config/CfgDataCollection.h"
#include "config/modes/CareerCfgData.h"
#include "core/events/Messenger.h"
#include "profiles/records/CareerRecordMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static const char* TabOf(ModePage mode) {
  switch (mode) {
    case ModePage::SingleMode:
      return "SinglePersonModeSelectionPage";
    case ModePage::CareerMode:
      return "CareerModePage";
    case ModePage::MissionMode:
      return "LABS_NAVAL_BATTLEPage";
    case ModePage::ActiveMode:
      return "LEVEL_RACEPage";
  }
  return nullptr;
}

void SingleMode::BackClick() {
  if (!Page->IsFinishedBringIn()) return;
  GetStarActive = false;
  if (mModePage == ModePage::SingleMode) {
    PageMgr::ShowBasePage("MainPage");
    return;
  }
  if (mModePage == ModePage::CareerMode) CareerRecordMgr::Inst()->LastMissionId = 0;
  if (const char* tab = TabOf(mModePage)) PageMgr::Hide(tab);
  mModePage = ModePage::SingleMode;
  PageMgr::ShowBaseTabPage("SingleModePage", TabOf(mModePage));
  TitleName = LanguageManager::GetValue("SingleModeTitle");
}

void SingleModePage::OnCreate() { Messenger::AddListener("ChangeTitle", this, &SingleModePage::ChangeTitle); }

void SingleModePage::OnBringIn() {
  CoverHall();
  _isUp = true;
  InitPage();
  if (const auto tab = std::exchange(_next, {})) ChangeTitle(tab->Title, tab->Mode);
  Messenger::AddListener("UserProfileUpdated", WhileOpen(&SingleModePage::RefreshStars));
}
void SingleModePage::OnDismiss() { _isUp = false; }

void SingleModePage::InitPage() {
  if (!_next) ChangeTitle(LanguageManager::GetValue("SingleModeTitle"), ModePage::SingleMode);
  RefreshStars();
}
void SingleModePage::RefreshStars() {
  StandardModel->StarNum = LocalNumbers::Format("{0}/{1}", CareerRecordMgr::Inst()->GetTotalStar(),
                                                CfgDataCollection::Get<CareerCfgData>()->GetMaxStarWholeCareer());
}

void SingleModePage::ChangeTitle(const std::string& pTitle, ModePage pModePage) {
  if (!_isUp) {
    _next = {pTitle, pModePage};
    return;
  }
  StandardModel->TitleName = pTitle;
  StandardModel->mModePage = pModePage;
  StandardModel->GetStarActive = pModePage == ModePage::CareerMode;
  if (const char* tab = TabOf(pModePage)) ShowTabPage(tab);
}

}  // namespace TarnGUI
