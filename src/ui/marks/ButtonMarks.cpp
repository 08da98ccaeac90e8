#include "ui/marks/ButtonMarks.h"

#include "activities/DailySignRwdProfile.h"
#include "hangar/Han.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/MessageHandler.h"
#include "profiles/goods/LuckyChestProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/marks/MarkManager.h"
#include "ui/marks/StoreMarks.h"

using UIMark::MarkManager;

static bool IsNew(const char* button) { return !MarkManager::InstAC()->CheckIfMarkClicked("MainPage", button); }

namespace UIMark {

void TabMark::Refresh() { Refresh(IsWanted()); }
void ButtonMark::Refresh() {
  if (TutorialMgr::IsComplete(TutorialStage::BuyMissile)) TabMark::Refresh();
}

bool Mark_MainChat::IsWanted() {
  const auto messages = MessageHandler::Inst();
  return (UserProfile::Inst()->InTeam() && messages->TeamMessageHandler->UnreadMsgCount() > 0) ||
         messages->FriendChatMessageHandler->HasUnreadMsg();
}
bool Mark_MainFriend::IsWanted() { return MarkManager::MarkVisible_FriendApply(); }

bool Mark_MainRefit::IsWanted() {
  if (!Han::Exist() || !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(Han::Inst()->CurrentPlaneId)) return false;
  return (GameFuncMgr::IsEquipmentUnlocked() && IsNew("refit")) || MarkManager::MarkVisible_Equip() ||
         MarkManager::MarkVisible_Coat();
}

bool Mark_MainTask::IsWanted() { return MarkManager::MarkVisible_MainTask(); }

bool Mark_MainTeam::IsWanted() {
  return IsNew("team") ? GameFuncMgr::IsTeamUnlocked() : MarkManager::MarkVisible_TeamGift();
}

bool Mark_MainStore::MarkVisible() const { return StoreMarks::IsAnyNew(); }
bool Mark_MainStore::IsWanted() { return MarkVisible(); }
bool Mark_Setting::IsWanted() {
  return !MarkManager::IsCustomCommandChecked() || !MarkManager::IsCustomKeyPosChecked();
}

}  // namespace UIMark

/// A player who has paid once gets another offer.
bool Mark_FirstCharge::IsWanted() { return IsNew("FirstCharge") || UserProfile::Inst()->BuyIAP == 1; }
bool Mark_MainAvatar::IsWanted() { return MarkManager::MarkAvatarBox(); }
bool Mark_MainHelmet::IsWanted() { return MarkManager::MarkVisible_MainHelmet(); }
bool Mark_MainNewbie::IsWanted() { return MarkManager::MarkVisible_Newbie(); }
bool Mark_MainRepos::IsWanted() { return MarkManager::HasNewReposStore(); }
bool Mark_OA::IsWanted() {
  return MarkManager::MarkVisible_OANewbie() || MarkManager::HasNewBullet() || MarkManager::HasAnyOAReward();
}
bool Mark_SignIn::IsWanted() {
  bool canReceive = false;
  ProfileMgr::Get<DailySignRwdProfile>()->GetCurrentDayIdx(canReceive);
  return canReceive;
}

bool Mark_GameMode::IsWanted() {
  if (subKey == "Single") return MarkManager::MarkVisible_Single();
  if (subKey == "Rank") return MarkManager::MarkVisible_Rank();
  return subKey == "Act" && MarkManager::MarkVisible_Act();
}

// ---------------------------------------------------------------- tabs

bool Mark_Bullet::IsWanted() { return MarkManager::HasNewBullet(); }
bool Mark_Coat::IsWanted() { return MarkManager::MarkVisible_Coat(); }
bool Mark_MainMail::IsWanted() { return MarkManager::HasNewMail(); }
bool Mark_OADaily::IsWanted() { return MarkManager::HasAnyOAReward(); }
bool Mark_OANewbie::IsWanted() { return MarkManager::MarkVisible_OANewbie(); }
bool Mark_TeamGift::IsWanted() { return MarkManager::MarkVisible_TeamGift(); }
bool Mark_TeamJoinApply::IsWanted() { return MarkManager::MarkVisible_JoinTeamApply(); }

static constexpr std::pair<std::string_view, int> kChests[] = {{"Rare", 1}, {"Epic", 3}, {"Legend", 5}};
static bool IsFree(int chest) {
  double wait = 0;
  return ProfileMgr::Get<LuckyChestProfile>()->IsFreeNow(chest, wait);
}
bool Mark_MainLucky::IsWanted() {
  return std::ranges::any_of(kChests, IsFree, &std::pair<std::string_view, int>::second);
}
bool Mark_LuckyChest::IsWanted() {
  return std::ranges::any_of(kChests, [&](const auto& chest) { return chest.first == subKey && IsFree(chest.second); });
}

void Mark_WeaponBtn::Refresh() {}
