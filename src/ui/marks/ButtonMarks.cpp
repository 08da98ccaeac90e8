#include "ui/marks/ButtonMarks.h"

#include "hangar/Han.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/marks/MarkManager.h"
#include "ui/marks/StoreMarks.h"

using UIMark::MarkManager;

static bool IsNew(const char* button) { return !MarkManager::InstAC()->CheckIfMarkClicked("MainPage", button); }

namespace UIMark {

void ButtonMark::Refresh() {
  if (!TutorialMgr::IsComplete(TutorialStage::BuyMissile)) return;
  Refresh(IsWanted());
}

bool Mark_MainChat::IsWanted() {
  const auto messages = MessageHandler::Inst();
  return (UserProfile::Inst()->InTeam() && messages->TeamMessageHandler->UnreadMsgCount() > 0) ||
         messages->FriendChatMessageHandler->HasUnreadMsg();
}
bool Mark_MainFriend::IsWanted() { return MarkManager::MarkVisible_FriendApply(); }

bool Mark_MainRefit::IsWanted() {
  if (!Han::Exist() || !ProfileMgr::PlaneProfile()->ContainsPlane(Han::Inst()->CurrentPlaneId)) return false;
  return (GameFuncMgr::IsEquipmentUnlocked() && IsNew("refit")) || MarkManager::MarkVisible_Equip() ||
         MarkManager::MarkVisible_Coat();
}

bool Mark_MainTeam::IsWanted() {
  return IsNew("team") ? GameFuncMgr::IsTeamUnlocked() : ProfileMgr::TeamProfile()->GetCanReceiveTeamGiftCount() > 0;
}

bool Mark_MainStore::IsWanted() { return StoreMarks::IsAnyNew(); }

}  // namespace UIMark

/// Whoever has paid once gets another offer.
bool Mark_FirstCharge::IsWanted() { return IsNew("FirstCharge") || UserProfile::Inst()->BuyIAP == 1; }
bool Mark_MainHelmet::IsWanted() { return MarkManager::MarkVisible_MainHelmet(); }
bool Mark_MainNewbie::IsWanted() { return MarkManager::MarkVisible_Newbie(); }

bool Mark_GameMode::IsWanted() {
  if (subKey == "Single") return MarkManager::MarkVisible_Single();
  if (subKey == "Rank") return MarkManager::MarkVisible_Rank();
  return subKey == "Act" && MarkManager::MarkVisible_Act();
}

void Mark_WeaponBtn::Refresh() {}
