#include "ui/hud/results/GameOver_NavalBattle.h"

#include "app/Utils.h"
#include "app/scenes/TempData.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightFinishPageController.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_NavalBattle.h"
#include "config/CfgDataCollection.h"
#include "config/bases/NavalBattleCfgData.h"
#include "config/bases/NavalBattleDramaTxtCfgData.h"
#include "config/modes/GameMode.h"
#include "engine/text/Text.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "platform/GameAnalysis.h"
#include "profiles/Sortie.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/records/NavalBattleProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

namespace TarnGUI {

static std::string Step(AppendPos colon) { return LanguageManager::GetAddColonValue("step", colon); }
static Ref<BattleStatus_NavalBattle> Status() { return BattleStatusMgr::BattleStatus.As<BattleStatus_NavalBattle>(); }

void GameOver_NavalBattle::OnCreate() {
  GameOver_Base::OnCreate();
  UpdateResultList();
}

void GameOver_NavalBattle::UpdateResultList() {
  const auto status = Status();
  if (!status) return;
  battleSatusIsVictor = IsVictory = status->gameResult == GameResult::Win;
  Title = LanguageManager::GetValue(battleSatusIsVictor ? "Result_MissionComplete" : "Result_MissionFailed");
  TitleColor = battleSatusIsVictor ? WinColor : LoseColor;

  missionID = BattleContext::MissionIndex;
  const int level = status->mLev;
  const auto mission = CfgDataCollection::Get<NavalBattleCfgData>()->GetNavalBattleBean(missionID);
  nbLevBean = mission ? mission->GetLevelBean(level) : nullptr;
  if (!nbLevBean) {
    Btn2Label = "";
    return Log::Error(Format("Naval mission {0} has no level {1}.", missionID, level));
  }
  if (battleSatusIsVictor) {
    Btn2Label = level == mission->LevelCnt() ? "" : Step(AppendPos::Rear) + LocalNumbers::Text(level + 1);
  }
  SubTitle = LocalizeUtils::GetNavalBattleMissionName(missionID) + Step(AppendPos::Front) +
             LocalNumbers::Format(" {0}/{1}", level, mission->LevelCnt());

  const int passed = Result("passTaskMask"), fresh = Result("newPassTaskMask");
  for (int task = 1; task <= static_cast<int>(nbLevBean->subtaskList.size()); task++) {
    ShowTask(task, NavalBattleProfile::IsTaskPassed(passed, task), NavalBattleProfile::IsTaskPassed(fresh, task));
  }
  Run(PlayStar());
  const auto& result = BattleStatusMgr::BattleResult;
  GA::GameAnalysis::RecordAntiWarship(missionID, result ? *result : Dictionary(), battleSatusIsVictor);
}

/// The icon of a reward, and its scale.
static std::pair<std::string, float> Look(NavalBattleTaskRewardType type) {
  switch (type) {
    case NavalBattleTaskRewardType::exp:
      return {UIDataUtils::GetExpIconName(), 0.5f};
    case NavalBattleTaskRewardType::gold:
      return {"Icon_BigGold_Ingame", 0.35f};
    case NavalBattleTaskRewardType::powerFragment:
      return {"Energy_fragment_Ingame", 0.4f};
    case NavalBattleTaskRewardType::powerShard:
      return {"Energy_shard_Ingame", 0.4f};
    case NavalBattleTaskRewardType::powerCrystal:
      return {"Energy_crystal_Ingame", 0.4f};
    case NavalBattleTaskRewardType::none:
      return {"", 1};
  }
  return {"", 1};
}

void GameOver_NavalBattle::ShowTask(int number, bool isPassed, bool isNew) {
  const int level = nbLevBean->level;
  const auto row = UIBindingHelper::GetItem(number - 1, ResultList);
  const std::string text =
      CfgDataCollection::Get<NavalBattleDramaTxtCfgData>()->GetSubtaskTxt(missionID, level, number);
  const size_t end = text.find('_');  // the title ends here
  row->TaskTitle = text.substr(0, end);
  row->TaskDes = end == std::string::npos ? "" : text.substr(end + 1);
  row->IsPassed = isPassed;
  row->IsNew = isNew;
  if (!isNew) return;
  const auto bean = CfgDataCollection::Get<NavalBattleCfgData>()->GetNavalBattleRewardBean(missionID, level, number);
  if (!bean)
    return Log::Error(Format("Task {0} of level {1} in naval mission {2} has no reward.", number, level, missionID));
  const auto reward = bean->GetMajorReward();
  const auto [icon, scale] = Look(reward.rewardType);
  row->RewardAmount = "+" + LocalNumbers::Text(reward.rewardAmount);
  row->RewardIcon = icon;
  row->RewardIconScale = glm::vec3(scale);
}

Routine GameOver_NavalBattle::PlayStar() {
  for (const auto& row : ResultList.Items()) {
    row->EnableAnim = row->IsPassed;
    co_await RealSeconds(0.35f);
  }
}

/// Whether the player can go on without choosing planes: the next level may want another class, or wingmen. After a
/// defeat he flies with the same planes.
bool GameOver_NavalBattle::IsChosen(int next) const {
  const auto level = CfgDataCollection::Get<NavalBattleCfgData>()->GetNavalBattleLevelBean(missionID, next);
  const bool isKnown = ProfileMgr::Get<NavalBattleProfile>()->GetMissionLevel(missionID) == next;  // by the server, too
  if (!level || !isKnown || Sortie{GameMode::LABS_NAVAL_BATTLE, missionID}.Obstacle() != ModeLock::None) return false;
  return !battleSatusIsVictor ||
         ProfileMgr::Get<NavalBattlePlaneProfile>()->HasWingmen(level->maxWingmanAmt, level->planeCategory);
}

void GameOver_NavalBattle::OnTapBtn2() {
  const auto status = Status();
  if (FightFinishPageController::Inst()->IsWaitingPageFinish || !status || !nbLevBean) return;
  const int next = status->mLev + (battleSatusIsVictor ? 1 : 0);
  if (!IsChosen(next)) {
    TempData::Inst()->Put("NextMission", missionID);
    return Tarn::Utils::LoadToHangar();
  }
  RealtimeClient::Rooms()->LeaveRoom();
  RealtimeHelper::OfflineMission(GameMode::LABS_NAVAL_BATTLE, missionID,
                                 CfgDataCollection::Get<NavalBattleCfgData>()->GetTerrainName(missionID, next));
}

}  // namespace TarnGUI
