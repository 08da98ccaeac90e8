#include "ui/hud/results/GameOver_Career.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightFinishPageController.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Career.h"
#include "config/CfgDataCollection.h"
#include "config/CostType.h"
#include "config/modes/CareerCfgData.h"
#include "config/modes/CareerRewardCfgData.h"
#include "config/modes/GameMode.h"
#include "core/time/TimeFormatter.h"
#include "engine/text/Text.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

/// The reward of each star, in their order, and the seconds before the next one lights up.
struct StarKind {
  CostType Reward;
  float Seconds;
};
static constexpr StarKind kStars[] = {
    {CostType::powerFragment, 0.35f}, {CostType::powerShard, 0.35f}, {CostType::powerCrystal, 0.1f}};

/// `enemy` is the boss's level, or the number of waves.
static std::string Describe(const CareerSubtask& subtask, int enemy) {
  const auto text = [](const char* key, const Value& value) { return LanguageManager::GetValue(key, value); };
  switch (subtask.TaskType) {
    case CareerSubtaskType::Victory:
      switch (BattleContext::GameMode) {
        case GameMode::BOSS:
          return LanguageManager::GetValue("CareerSubtask_WinBoss", LocalizeUtils::GetBossMilitaryRank(enemy), enemy);
        case GameMode::CANNON_ONLY:
          return text("CareerSubtask_WinCannonOnly", enemy);
        case GameMode::DUEL:
          return LanguageManager::GetValue("CareerSubtask_WinDuel");
        default:
          return "";
      }
    case CareerSubtaskType::TimeLimit:
      return text("CareerSubtaskType_TimeLimit",
                  TimeFormatter::ConvertToTimeIgnoreHours(static_cast<float>(subtask.TaskArg)));
    case CareerSubtaskType::HpLimit:
      return text("CareerSubtaskType_HpLimit", subtask.TaskArg);
    case CareerSubtaskType::KillNum:
      return text("CareerSubtaskType_KillNum", subtask.TaskArg);
    case CareerSubtaskType::HitRate:
      return text("CareerSubtaskType_HitRate", subtask.TaskArg);
    case CareerSubtaskType::Rank:
      return LanguageManager::GetValue("CareerSubtaskType_Rank");
    case CareerSubtaskType::None:
      return "";
  }
  return "";
}

void GameOver_Career::OnCreate() {
  GameOver_Base::OnCreate();
  const GameMode mode = BattleContext::GameMode;
  IsCannonOnlyMode = mode == GameMode::CANNON_ONLY;
  GameTime = Tarn::Utils::SecondToMinSecFormate(FightTimeMgr::Inst()->GameTime());
  ShowTime = true;

  const auto status = BattleStatusMgr::BattleStatus.As<BattleStatus_Career>();
  if (!status) return;
  newStar = Result("newStar");
  ShowOutcome();
  if (IsCannonOnlyMode) {
    CannonHitRateStr =
        LanguageManager::GetValue("CareerSubtaskType_HitRate", LocalNumbers::ReachedPercent(status->cannonHitRate));
  }

  const auto& career = CfgDataCollection::Get<CareerCfgData>();
  const auto task = career->GetCareerTask(mode, BattleContext::MissionIndex);
  const auto display = career->GetDisplayItem(mode, BattleContext::MissionIndex);
  if (!task || !display) {
    Log::Error(Format("The career has no mission {0} {1}.", EnumName(mode), BattleContext::MissionIndex));
  } else {
    SubTitle = LocalizeUtils::GetCareerMission(
        *display, TimeFormatter::ConvertToTimeIgnoreHours(static_cast<float>(display->Para)));
    ShowSubtasks(task->TaskList, display->Para);
    const bool wantsArmor =
        std::ranges::count(task->TaskList, CareerSubtaskType::HpLimit, &CareerSubtask::TaskType) > 0;
    if (mode == GameMode::BOSS && wantsArmor) {
      ShowTime = false;
      ArmorRemain =
          LanguageManager::GetValue("CareerSubtaskType_HpLimit", LocalNumbers::ReachedPercent(status->hpRemainRate));
    }
  }
  Run(PlayStar());
}

void GameOver_Career::ShowOutcome() {
  IsVictory = newStar >= 1;
  Title = LanguageManager::GetValue(IsVictory ? "Result_CareerComplete" : "Result_CareerFailed");
  TitleColor = IsVictory ? WinColor : LoseColor;
}

void GameOver_Career::ShowSubtasks(const std::vector<CareerSubtask>& subtasks, int enemy) {
  const int oldStar = Result("oldStar");
  SubTaskCnt = static_cast<int>(subtasks.size());
  for (int star = 1; star <= SubTaskCnt; star++) {
    const auto row = UIBindingHelper::GetItem(star - 1, SubTaskList);
    const int crystals = CfgDataCollection::Get<CareerRewardCfgData>()->GetRewardCrystal(
        BattleContext::GameMode, BattleContext::MissionIndex, star);
    row->SubtaskIntro = Describe(subtasks[star - 1], enemy);
    row->Reward = "+" + LocalNumbers::Text(star > oldStar && star <= newStar ? crystals : 0);
    if (star <= static_cast<int>(std::size(kStars))) {
      row->RewardIcon = UIDataUtils::GetCostSprite(kStars[star - 1].Reward, true);
    }
  }
}

Routine GameOver_Career::PlayStar() {
  const int count = std::min({newStar, SubTaskList.Count(), static_cast<int>(std::size(kStars))});
  for (int i = 0; i < count; i++) {
    SubTaskList.GetItem(i)->IsCompleted = true;
    co_await RealSeconds(kStars[i].Seconds);
  }
  RefreshReward(rewardCnt, false);
}

void GameOver_Career::OnTapBtn2() {
  if (FightFinishPageController::Inst()->IsWaitingPageFinish) return;
  RealtimeClient::Rooms()->LeaveRoom();
  RealtimeHelper::OfflineMission(BattleContext::GameMode, BattleContext::MissionIndex, BattleContext::TerrainName());
}

}  // namespace TarnGUI
