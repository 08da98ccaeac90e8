#include "ui/progression/PopPage_PlaneUnlock.h"

#include <algorithm>

#include "battle/flow/FightFinishPageController.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/planes/PlaneParameterCfgData.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

std::vector<int> PopPage_PlaneUnlock::lastUnlockedAndOwnedPlane;
std::vector<int> PopPage_PlaneUnlock::newUnlockedAndOwnedPlane;

static std::vector<int> UnlockedAndOwned() {
  return CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetCurrentUnlockedAndOwnedPlane();
}

void PopPage_PlaneUnlock::TakeSnapshot() { lastUnlockedAndOwnedPlane = UnlockedAndOwned(); }
void PopPage_PlaneUnlock::StatisticsNewPlane() {
  newUnlockedAndOwnedPlane = UnlockedAndOwned();
  std::erase_if(newUnlockedAndOwnedPlane,
                [](int plane) { return std::ranges::count(lastUnlockedAndOwnedPlane, plane) > 0; });
  ProfileMgr::LocalUserProfile()->AddNewUnlockPlane(newUnlockedAndOwnedPlane);
  PopNext();
}
void PopPage_PlaneUnlock::PopNext() {
  const auto sequence = FightFinishPageController::Inst();
  if (!sequence) return;  // the program ends
  sequence->hasPlaneUnlock = !newUnlockedAndOwnedPlane.empty();
  if (!sequence->hasPlaneUnlock) return;
  const int plane = newUnlockedAndOwnedPlane.front();
  newUnlockedAndOwnedPlane.erase(newUnlockedAndOwnedPlane.begin());
  PageMgr::ShowPopPage("PopPage_PlaneUnlock", PageParam::Hash("planeId", plane));
}

void PopPage_PlaneUnlock::OnBringIn() {
  const int plane = Param.GetInt("planeId");
  if (plane < 1) return;
  const auto info = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(plane);
  const auto parameter = CfgDataCollection::Get<PlaneParameterCfgData>()->GetPlaneParameter(plane);
  PlaneClass = LanguageManager::GetAddColonValue("Class", AppendPos::Rear) + EnumName(info->Category);
  PlaneType =
      LanguageManager::GetAddColonValue("Type", AppendPos::Rear) + LocalizeUtils::GetPlaneNature(parameter->Nature);
  Title = LanguageManager::GetValue("NewPlaneUnlocked");
  PlaneName = LocalizeUtils::GetPlaneName(plane);
  PlaneIcon = UIDataUtils::GetNewPlanePicture(plane);
  Hint = LanguageManager::GetValue("NewPlaneUnlockedHint");
}
void PopPage_PlaneUnlock::OnFinishDismiss() { PopNext(); }

}  // namespace TarnGUI
