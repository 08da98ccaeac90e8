#include "ui/modes/single/LABS_NAVAL_BATTLEPage.h"

#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/modes/GameMode.h"
#include "core/events/Messenger.h"
#include "profiles/Sortie.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/modes/single/AntiWarshipPreparePage.h"
#include "ui/pages/ConfirmPage.h"
#include "ui/pages/PageMgr.h"
#include "ui/progression/SelectPlanePage.h"

namespace TarnGUI {

// ---------------------------------------------------------------- a mission

void MissionItem::BindMission(int missionID, const Ref<LABS_NAVAL_BATTLEModel>& pageModel) {
  this->pageModel = pageModel;
  this->missionID = missionID;
  missionLevel = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(missionID);
  nbBean = CfgDataCollection::Get<NavalBattleCfgData>()->GetNavalBattleBean(missionID);
  nbLevelBean = nbBean->GetLevelBean(missionLevel);
  MissionName = LocalizeUtils::GetNavalBattleMissionName(missionID);
  ItemName = LocalizeUtils::GetShipName(missionID);
  constexpr int kHarbour = 3;  // has a picture of its own
  MissionIcon = !nbBean->isOpen ? ""
                : MissionName.Value == LocalizeUtils::GetNavalBattleMissionName(kHarbour)
                    ? "Image_Mission_A2"
                    : "Image_Mission_" + EnumName(nbLevelBean->planeCategory);
  Refresh();
}

void MissionItem::Refresh() {
  if (missionID == 0) return;
  if (!nbBean->isOpen) {
    LevelDes = LanguageManager::GetValue("Lock");
    return;
  }
  const auto profile = ProfileMgr::Get<NavalBattleProfile>();
  // The mission's rewards, and with them its levels, may begin anew while the page is open.
  if (profile->GetMissionLevel(missionID) != missionLevel) return BindMission(missionID, pageModel.Get());
  const bool locked = !profile->IsPreviousMissionPassedLevel1(missionID);
  IsLock = locked;
  if (locked) {
    LockInfo = LanguageManager::GetValue("OpenedByMission", LocalizeUtils::GetNavalBattleMissionName(missionID - 1));
  }
  if (!locked) {
    const int passed = profile->IsMissionPassedIncludeOnce(missionID) ? missionLevel : missionLevel - 1;
    CompleteNum = LanguageManager::GetAddColonValue("completed", AppendPos::Rear) +
                  LocalNumbers::Format("{0}/{1}", passed, nbBean->LevelCnt());
  }
  LevelDes = LanguageManager::GetValue("PlaneLevel", EnumName(nbLevelBean->planeCategory));
}

static void ShowLock(const char* reason) { ConfirmPage::Show("MissionLockTitle", reason, "Ok", nullptr); }
void MissionItem::Click() {
  const Sortie mission{GameMode::LABS_NAVAL_BATTLE, missionID};
  const ModeLock lock = mission.Lock();
  if (lock == ModeLock::Closed) return ShowLock("ComingSoon");
  if (lock == ModeLock::Earlier) return ShowLock("PassPreviousMissionFirstStage");
  if (!BattleTips::MayBegin(mission, {this, &MissionItem::Click})) return;
  pageModel->OnTapClose();
  PageMgr::Hide("SinglePersonModeSelectionPage");
  AntiWarshipPreparePage::Open(missionID);
}
void MissionItem::SelectPlane() { SelectPlanePage::Open({GameMode::LABS_NAVAL_BATTLE, missionID}); }

// ---------------------------------------------------------------- the page

void LABS_NAVAL_BATTLEModel::Refresh() {
  for (const auto& item : MissionItem.Items()) item->Refresh();
}

void LABS_NAVAL_BATTLEModel::BackClick() {
  OnTapClose();
  PageMgr::ShowBasePage("SinglePersonModeSelectionPage");
}

void LABS_NAVAL_BATTLEPage::OnBringIn() {
  RefresPage();
  CallWhileOpen(&LABS_NAVAL_BATTLEPage::RefreshItems, 1, 1);
  // Only scripts of servers send this.
  Messenger::AddListener("AntiWarshipChoosePlaneFinish", WhileOpen(&LABS_NAVAL_BATTLEPage::RefreshItems));
}
void LABS_NAVAL_BATTLEPage::OnFinishBringIn() {
  Messenger::Broadcast("MSG_PageFinishBringIn", "LABS_NAVAL_BATTLEPage");
}
void LABS_NAVAL_BATTLEPage::OnDismiss() { isRenewing = false; }

void LABS_NAVAL_BATTLEPage::RefresPage() {
  const auto& missions = CfgDataCollection::Get<NavalBattleCfgData>();
  int count = 0;
  for (int id = 1; id <= missions->MissionCnt(); id++) {
    if (missions->IsOpen(id)) {
      UIBindingHelper::GetItem(count++, StandardModel->MissionItem)->BindMission(id, StandardModel);
    }
  }
}
void LABS_NAVAL_BATTLEPage::RefreshItems() {
  StandardModel->Refresh();
  const auto profile = ProfileMgr::Get<NavalBattleProfile>();
  bool isDue = false;
  for (int id = 1; id <= CfgDataCollection::Get<NavalBattleCfgData>()->MissionCnt(); id++) {
    isDue |= profile->IsMissionPassedCurrent(id) && profile->GetTimeToResetReward(id) <= 0;
  }
  if (!std::exchange(isRenewing, isDue) && isDue) profile->RequestServerResetReward();
}

}  // namespace TarnGUI
