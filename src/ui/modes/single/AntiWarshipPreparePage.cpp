#include "ui/modes/single/AntiWarshipPreparePage.h"

#include "battle/flow/BattleContext.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleBean.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/bases/NavalBattleRewardBean.h"
#include "config/modes/GameMode.h"
#include "config/weapons/WeaponAttrCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "net/realtime/CloudMsgKey.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/Sortie.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/modes/BattleTips.h"
#include "ui/modes/single/SingleModePage.h"
#include "ui/pages/PageMgr.h"
#include "ui/progression/SelectPlanePage.h"

namespace TarnGUI {

static Sortie Battle(int missionId) { return {GameMode::LABS_NAVAL_BATTLE, missionId}; }
static const NavalBattleCfgData& Missions() { return *CfgDataCollection::Get<NavalBattleCfgData>(); }

Ref<AbstractPage> AntiWarshipPreparePage::Open(int missionId) {
  const int level = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(missionId);
  const TerrainName terrain = Missions().GetTerrainName(missionId, level);
  BattleContext::GameMode = GameMode::LABS_NAVAL_BATTLE;
  BattleContext::SetTerrainName(terrain);
  BattleContext::MissionIndex = missionId;
  return PageMgr::ShowBasePage("AntiWarshipPreparePage", PageParam::Hash("missionId", missionId, "terrain", terrain));
}

void AntiWarshipPreparePage::OnBringIn() {
  _missionID = Param.GetInt("missionId");
  _terrainName = Param.GetEnum<TerrainName>("terrain");
  Messenger::AddListener("WingmanChoosePlaneFinish", WhileOpen(&AntiWarshipPreparePage::RefreshPlanes));
  Refresh();
  RefreshRewardHint();
  CallWhileOpen(&AntiWarshipPreparePage::RefreshRewardHint, 1, 1);
}
/// After a victory the player may have no planes yet of the class that the next level wants.
void AntiWarshipPreparePage::OnFinishBringIn() {
  if (Battle(_missionID).Obstacle() == ModeLock::Planes) OnTapPlanes();
}
void AntiWarshipPreparePage::OnDismiss() { requested = false; }

/// Shows the player's level of the mission.
void AntiWarshipPreparePage::Refresh() {
  nbBean = Missions().GetNavalBattleBean(_missionID);
  const int level = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(_missionID);
  nbLevelBean = nbBean->GetLevelBean(level);
  canChoosePlaneCnt = nbLevelBean->maxWingmanAmt;
  Step = LanguageManager::GetLanguageColon() + LocalNumbers::Format("{0}/{1}", level, nbBean->LevelCnt());
  Title = LanguageManager::GetValue("MissionModeSubTitle", LocalizeUtils::GetNavalBattleMissionName(_missionID),
                                    EnumName(nbLevelBean->planeCategory));
  ProfileMgr::Get<NavalBattlePlaneProfile>()->ClearWingmanPlane();
  RefreshPlanes();
  SetMissioInfo();
}

// ---------------------------------------------------------------- what there is to win

void AntiWarshipPreparePage::RefreshReward() {
  const auto profile = ProfileMgr::Get<NavalBattleProfile>();
  int exp = 0, gold = 0, crystal = 0;
  for (int task = 1; task <= static_cast<int>(nbLevelBean->subtaskList.size()); task++) {
    const auto rewards = Missions().GetNavalBattleRewardBean(_missionID, nbLevelBean->level, task)->taskRewardList;
    const auto reward = rewards.empty() ? NavalBattleTaskReward() : rewards.front();
    const bool counts = hasRewardFlag && !profile->IsTaskPassed(_missionID, nbLevelBean->level, task);
    const int amount = counts ? reward.rewardAmount : 0;
    const auto crystals = [&](const char* sprite) {
      CrystalSprite = sprite;
      crystal += amount;
    };
    switch (reward.rewardType) {
      case NavalBattleTaskRewardType::exp:
        exp += amount;
        break;
      case NavalBattleTaskRewardType::gold:
        gold += amount;
        break;
      case NavalBattleTaskRewardType::powerFragment:
        crystals("Energy_fragment");
        break;
      case NavalBattleTaskRewardType::powerShard:
        crystals("Energy_shard");
        break;
      case NavalBattleTaskRewardType::powerCrystal:
        crystals("Energy_crystal");
        break;
      case NavalBattleTaskRewardType::none:
        break;
    }
  }
  RewardGold = gold;
  RewardXP = exp;
  RewardCrystal = crystal;
}

void AntiWarshipPreparePage::RefreshRewardHint() {
  const auto profile = ProfileMgr::Get<NavalBattleProfile>();
  // If the rewards have been renewed meanwhile, the mission begins again at level 1, with other planes and terrain.
  if (profile->GetMissionLevel(_missionID) != nbLevelBean->level) {
    Refresh();
    _terrainName = Missions().GetTerrainName(_missionID, nbLevelBean->level);
  }
  const bool passed = profile->IsMissionPassedCurrent(_missionID);
  const double rest = passed ? profile->GetTimeToResetReward(_missionID) : 0;
  if (rest > 0) {
    RewardHint = LanguageManager::GetAddColonValue("RewardResetInTime", AppendPos::Rear) + "<color=#748FA9FF>" +
                 Tarn::TimeFormatter::ConvertToTime(static_cast<float>(rest)) + "</color>";
  } else {
    RewardHint = LanguageManager::GetAddColonValue("CanGainReward", AppendPos::Rear);
    if (passed && !std::exchange(requested, true)) profile->RequestServerResetReward();
  }
  IsShowTimeIcon = rest > 0;
  hasRewardFlag = rest <= 0;
  RefreshReward();
}

// ---------------------------------------------------------------- who flies

int AntiWarshipPreparePage::GetChoosePlane(int slot) const {
  return ProfileMgr::Get<NavalBattlePlaneProfile>()->GetChoosePlane(slot, _missionID, nbLevelBean->planeCategory);
}
void AntiWarshipPreparePage::RefreshPlanes() {
  SetPlayerItemInfo();
  RefreshWingmanSlot();
}
void AntiWarshipPreparePage::SetPlayerItemInfo() {
  PlayerName = UserProfile::Inst()->UserAlias;
  Avatar = UserProfile::Inst()->UserAvatar();
  const auto weapon = [](WeaponType type) {
    const int id = ProfileMgr::LocalUserProfile()->GetActiveWeapon(type);
    return UIDataUtils::GetWeaponSprite(CfgDataCollection::Get<WeaponAttrCfgData>()->GetWeaponAttr(id)->Id);
  };
  Cannon = weapon(WeaponType::Cannon);
  Missile = weapon(WeaponType::Missile);
  const int first = GetChoosePlane(0);
  PlaneName = first ? LocalizeUtils::GetPlaneName(first) : "";
  Plane1 = UIDataUtils::GetPlanePicture(first);
  Plane2 = UIDataUtils::GetPlanePicture(GetChoosePlane(1));
  Plane3 = UIDataUtils::GetPlanePicture(GetChoosePlane(2));
}

void AntiWarshipPreparePage::RefreshWingmanSlot() {
  const auto profile = ProfileMgr::Get<NavalBattlePlaneProfile>();
  Property<int>* const states[] = {&FriendPlaneActiveIndex1, &FriendPlaneActiveIndex2, &FriendPlaneActiveIndex3};
  Property<std::string>* const pictures[] = {&FriendPlane1, &FriendPlane2, &FriendPlane3};
  for (int slot = 0; slot < 3; slot++) {
    const bool open = slot < canChoosePlaneCnt, ready = open && slot < profile->WingmanPlaneCnt();
    *states[slot] = ready ? SLOT_STATE_READY : open ? SLOT_STATE_EMPTY : SLOT_STATE_LOCKED;
    if (ready) *pictures[slot] = UIDataUtils::GetPlanePicture(profile->GetWingmanChoosedPlane(slot));
  }
}
void AntiWarshipPreparePage::OnTapPlanes() { SelectPlanePage::Open(Battle(_missionID)); }
void AntiWarshipPreparePage::OnTapWingman1() { TapWingman(1); }
void AntiWarshipPreparePage::OnTapWingman2() { TapWingman(2); }
void AntiWarshipPreparePage::OnTapWingman3() { TapWingman(3); }
void AntiWarshipPreparePage::TapWingman(int slot) {
  if (canChoosePlaneCnt >= slot) ShowWingmanChoosePlanePage();
}
void AntiWarshipPreparePage::ShowWingmanChoosePlanePage() {
  SelectPlanePage::Open(Battle(_missionID), nullptr, canChoosePlaneCnt);
}

void AntiWarshipPreparePage::SetMissioInfo() {
  const std::string ship = Missions().GetShipShortCode(_missionID);
  MissionName = LanguageManager::GetValue("invader");
  ShipCode = UIDataUtils::GetWarshipMissionTexture(ship);
  ShipName = UIDataUtils::GetShipLevel(ship);

  std::string ships;
  std::vector<std::pair<int, int>> planes;  // model and amount
  for (const auto& task : nbLevelBean->subtaskList) {
    ships += (ships.empty() ? "" : "/") + LocalNumbers::Text(task->enemyWarshipList.size());
    if (std::ranges::find(planes, task->enemyPlaneModel, &std::pair<int, int>::first) == planes.end()) {
      planes.emplace_back(task->enemyPlaneModel, task->enemyPlaneAmt);
    }
  }
  PlaneCnt = ships;
  planes.resize(3);
  Property<int>* const counts[] = {&PlaneCnt1, &PlaneCnt2, &PlaneCnt3};
  Property<std::string>* const pictures[] = {&MissionPlane1, &MissionPlane2, &MissionPlane3};
  for (size_t i = 0; i < planes.size(); i++) {
    *counts[i] = planes[i].second;
    *pictures[i] = planes[i].first ? UIDataUtils::GetNewPlanePicture(planes[i].first) : "";
  }
}

// ---------------------------------------------------------------- where it leads

void AntiWarshipPreparePage::OnTapReturn() {
  Hide();
  PageMgr::ShowBaseTabPage("SingleModePage", "LABS_NAVAL_BATTLEPage");
  Messenger::Broadcast("ChangeTitle",
                       LanguageManager::GetValue("MissionModeTitle", LanguageManager::GetValue("Thalassocracy")),
                       ModePage::MissionMode);
}
void AntiWarshipPreparePage::OnTapStart() {
  if (!BattleTips::MayBegin(Battle(_missionID), {this, &AntiWarshipPreparePage::OnTapStart})) return;
  RealtimeHelper::OfflineMode(GameMode::LABS_NAVAL_BATTLE, _terrainName,
                              std::make_shared<Dictionary>(Dictionary{{CloudMsgKey::MissionId, _missionID}}));
}

}  // namespace TarnGUI
