#include "activities/DailyTaskProfile.h"
#include "activities/GoldenHelmetProfile.h"
#include "activities/NewbieRecordProfile.h"
#include "activities/ScoreBoxProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/OwnAvatarCfgData.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "config/modes/GameMode.h"
#include "config/refits/EquipmentCfgData.h"
#include "config/tasks/GrowUpCfgData.h"
#include "config/tasks/ScoreBoxCfgData.h"
#include "core/time/TimeManager.h"
#include "hangar/Han.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/GiftMsgProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "profiles/Sortie.h"
#include "profiles/goods/ResHelper.h"
#include "profiles/goods/VipProfile.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/EquipmentProfile.h"
#include "profiles/records/AchievementProfile.h"
#include "profiles/records/GrowUpProfile.h"
#include "server/player/GameFuncMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/marks/MarkManager.h"

// What is new to the player, or waits for him.

namespace UIMark {

using Tarn::TimeManager;

static bool IsNew(const char* group, const char* id) { return !MarkManager::InstAC()->CheckIfMarkClicked(group, id); }
static void See(const char* group, const std::string& id) { MarkManager::InstAC()->SetMarkClicked(group, id); }

// ---------------------------------------------------------------- the ways into battle

bool MarkManager::MarkVisible_Single() {
  return IsNew("GameMode", "Single") || ProfileMgr::LocalUserProfile()->AnyNewMode();
}
bool MarkManager::MarkVisible_Rank() {
  return IsNew("GameMode", "Rank") || IsNew("RankMode", "1v1") || IsNew("RankMode", "2v2") ||
         (GameFuncMgr::IsPvp4Unlocked() && IsNew("RankMode", "4v4"));
}
void MarkManager::SetGameSingleChecked() { See("GameMode", "Single"); }
void MarkManager::SetGameRankChecked() { See("GameMode", "Rank"); }
void MarkManager::SetGameFreeFightChecked() { See("GameMode", "FreeFight"); }

namespace {

struct GroupMode {
  const char* Id;
  bool (*IsUnlocked)();
};
constexpr GroupMode kGroupModes[] = {{"4v4", &GameFuncMgr::IsPvp4Unlocked},
                                     {"bdb", &GameFuncMgr::IsActBDBUnlocked},
                                     {"cfb", &GameFuncMgr::IsActCFBUnlocked},
                                     {"tsc", &GameFuncMgr::IsActTSCUnlocked}};

int Today() {
  return static_cast<int>(TimeManager::Inst()->ClientTrustyNowTime().ToUnix() / TimeManager::SecondsPerDay);
}

}  // namespace

bool MarkManager::MarkVisible_Group() {
  return IsNew("GameMode", "Group") || !InstAC()->CheckIfMarkClicked_Period("GameGroup", Today()) ||
         std::ranges::any_of(kGroupModes,
                             [](const GroupMode& mode) { return mode.IsUnlocked() && IsNew("GameGroup", mode.Id); });
}
void MarkManager::SetGameGroupChecked() {
  See("GameMode", "Group");
  for (const GroupMode& mode : kGroupModes) {
    if (mode.IsUnlocked()) See("GameGroup", mode.Id);
  }
  InstAC()->SetPeriodData("GameGroup", Today());
}

/// Event modes are new again each week.
bool MarkManager::MarkVisible_Act() {
  struct EventMode {
    GameMode Mode;
    const char* Key;
  };
  static constexpr EventMode modes[] = {{GameMode::REALTIME_ACT_SC, "ActSC"},
                                        {GameMode::REALTIME_ACT_MELEE, "ActMELEE"},
                                        {GameMode::REALTIME_ACT_BDB, "ActBDB"},
                                        {GameMode::REALTIME_ACT_CFB, "ActCFB"},
                                        {GameMode::REALTIME_ACT_TSC, "ActTSC"}};
  const auto clock = TimeManager::Inst();
  const int week = clock->WeekOfYear(clock->ClientTrustyNowTime());
  return std::ranges::any_of(modes, [=](const EventMode& event) {
    return Sortie{event.Mode}.IsOpen() && !InstAC()->CheckIfMarkClicked_Period(event.Key, week);
  });
}

// ---------------------------------------------------------------- the plane on the stand

/// The first equipment that can go on to its next star decides: whether the player can pay for that.
bool MarkManager::MarkVisible_Equip() {
  if (!GameFuncMgr::IsEquipmentUnlocked() || !Han::Exist()) return false;
  const int plane = Han::Inst()->CurrentPlaneId;
  const auto& limits = CfgDataCollection::Get<EquipmentCfgData>();
  for (int equipment = 1; equipment <= 4; equipment++) {
    const auto own = ProfileMgr::Get<EquipmentProfile>()->GetEquipmentRecordItem(plane, equipment);
    const bool isComplete = own.level == limits->GetMaxLevel(equipment, own.star);
    if (own.star > 0 && !(isComplete && own.star < limits->GetMaxStar(equipment))) continue;
    const auto price = limits->GetEquipmentPrice(plane, equipment, own.star + 1, 0);
    return price && ResHelper::IsResEnough(*price, false);
  }
  return false;
}
bool MarkManager::MarkVisible_Coat() {
  return Han::Exist() && ProfileMgr::Get<CoatProfile>()->HasNewOwnCoat(Han::Inst()->CurrentPlaneId);
}

// ---------------------------------------------------------------- other players

bool MarkManager::MarkVisible_FriendApply() {
  if (!GameFuncMgr::IsFriendUnlocked()) return false;
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  return IsNew("MainPage", "friend") || std::ranges::any_of(friends->GetOthersApplyList(), [&](const auto& player) {
           return !friends->IsFriend(player->id);
         });
}

bool MarkManager::MarkVisible_TeamGift() { return ProfileMgr::Get<TeamProfile>()->GetCanReceiveTeamGiftCount() > 0; }
bool MarkManager::MarkVisible_JoinTeamApply() { return !ProfileMgr::Get<TeamProfile>()->PendingList.empty(); }
bool MarkManager::HasNewMail() {
  if (!MessageHandler::Exist()) return false;  // pages that close when the game ends still ask
  return !MessageHandler::Inst()->BattleInviteMessageHandler->Msgs().empty() ||
         !ProfileMgr::Get<GiftMsgProfile>()->GetMsgQueue().empty();
}

bool MarkManager::IsNewAvatarBox(const std::string& id, int type) {
  constexpr const char* kGroup = "AvatarBox";
  if (type == AvatarBoxInfo::Free || type == AvatarBoxInfo::ForSale) return false;
  return IsNew(kGroup, id.c_str()) || (type == AvatarBoxInfo::ForVips && !InstAC()->CheckIfMarkVipClicked(kGroup, id));
}
bool MarkManager::MarkAvatarBox() {
  if (!ProfileMgr::Get<VipProfile>()->IsVip()) InstAC()->ForgetVip();
  return std::ranges::any_of(CfgDataCollection::Get<OwnAvatarCfgData>()->GetAllAvatarBoxInfo(),
                             [](const auto& frame) { return IsNewAvatarBox(frame->id, frame->type); });
}

// ---------------------------------------------------------------- tasks

bool MarkManager::MarkVisible_Newbie() {
  const auto player = ProfileMgr::Get<NewbieRecordProfile>();
  return IsNew("MainPage", "newbie") || player->HasAnyReward() || player->HasAnyBox();
}

bool MarkManager::MarkVisible_MainTask() {
  return GameFuncMgr::IsTaskUnlocked() && TutorialMgr::IsComplete(TutorialStage::BuyMissile) &&
         (IsNew("MainPage", "task") || MarkVisible_DailyTask() || MarkVisible_Achieve() || MarkVisible_GrowUp());
}

bool MarkManager::MarkVisible_DailyTask() {
  const auto boxes = ProfileMgr::Get<ScoreBoxProfile>();
  for (const auto& box : boxes->GetAllScoreBox()) {
    const int needed = CfgDataCollection::Get<ScoreBoxCfgData>()->GetScoreBoxCfgDetail(box.id)->score;
    if (box.recieve == 0 && boxes->Score >= needed) return true;
  }
  for (int slot = 1; slot <= DailyTaskProfile::Slots; slot++) {
    const auto task = ProfileMgr::Get<DailyTaskProfile>()->GetDailyTaskRecordDetail(slot);
    if (task && task->GetTaskState() == DailyTaskState::WaitReceive) return true;
  }
  return false;
}
bool MarkManager::MarkVisible_Achieve() { return ProfileMgr::Get<AchievementProfile>()->GetWaitReceiveAchiCnt() > 0; }
bool MarkManager::MarkVisible_GrowUp() {
  return std::ranges::any_of(CfgDataCollection::Get<GrowUpCfgData>()->GetAllGrowUpPoints(), [](const auto& point) {
    return ProfileMgr::Get<GrowUpProfile>()->GetGrowUpPointStatus(point->level) == GrowUpPointStatus::Achieve;
  });
}

// ---------------------------------------------------------------- the settings

bool MarkManager::IsCustomCommandChecked() { return !IsNew("Setting", "command"); }
bool MarkManager::IsCustomKeyPosChecked() { return !IsNew("Setting", "keyPos"); }
void MarkManager::CheckSetting(const std::string& id) { See("Setting", id); }

// ---------------------------------------------------------------- the season pass

bool MarkManager::MarkVisible_MainHelmet() {
  return IsNew("MainPage", "helmet") || MarkVisible_HelmetReward() || MarkVisible_HelmetTask();
}

bool MarkManager::MarkVisible_HelmetReward() {
  const auto player = ProfileMgr::Get<GoldenHelmetProfile>();
  if (player->GetSeasonId() <= 0) return false;
  const auto& pass = CfgDataCollection::Get<GoldenHelmetCfgData>();
  const int reached = std::min(pass->GetLevel(player->GetCurrentScore()), pass->MaxLevel());
  for (int level = 1; level <= reached; level++) {
    if (!player->IsReceivedPlatinumReward(level)) return true;
    if (player->GetTicket() > 0 && !player->IsReceivedGoldenReward(level)) return true;
  }
  return false;
}

/// Whether the score of a task can be taken.
static bool IsAnyTaskDone(int firstWeek, int lastWeek) {
  const auto player = ProfileMgr::Get<GoldenHelmetProfile>();
  const auto isDone = [&](const Ref<GoldenHelmetTaskCfgDetail>& task) {
    const int progress = std::max(player->GetTaskTargetAmount(task->id), 0);
    return progress >= task->targetAmount && (task->cond == 0 || player->GetTicket() > 0);
  };
  for (int week = std::max(firstWeek, 1); week <= lastWeek; week++) {
    if (std::ranges::any_of(CfgDataCollection::Get<GoldenHelmetCfgData>()->GetTaskListWithWeekIdx(week), isDone)) {
      return true;
    }
  }
  return false;
}
static int ThisWeek() {
  return CfgDataCollection::Get<GoldenHelmetCfgData>()->GetWeekIdxAtGivenTime(TimeManager::Inst()->ServerTimestamp());
}

bool MarkManager::MarkVisible_HelmetTask() {
  return ProfileMgr::Get<GoldenHelmetProfile>()->GetSeasonId() > 0 && IsAnyTaskDone(1, ThisWeek());
}
bool MarkManager::MarkVisible_HelmetTaskExceptMe(int weekIndex, bool calcPre) {
  return calcPre ? IsAnyTaskDone(1, std::clamp(weekIndex - 1, 1, std::max(ThisWeek(), 1)))
                 : IsAnyTaskDone(weekIndex + 1, ThisWeek());
}

}  // namespace UIMark
