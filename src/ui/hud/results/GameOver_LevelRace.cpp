#include "ui/hud/results/GameOver_LevelRace.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/FightFinishPageController.h"
#include "battle/flow/FightTimeMgr.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_LevelRace.h"
#include "config/CfgDataCollection.h"
#include "config/modes/GameMode.h"
#include "config/races/LevelRaceX2CfgData.h"
#include "engine/text/Text.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "profiles/Sortie.h"
#include "profiles/records/LevelRaceX2Profile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"

namespace TarnGUI {

static bool IsDouble() { return BattleContext::GameMode == GameMode::LEVEL_RACE_X2; }
static ModeLock Obstacle() { return Sortie{BattleContext::GameMode, 0, BattleContext::LevelRaceType}.Obstacle(); }

void GameOver_LevelRace::OnCreate() {
  GameOver_Base::OnCreate();
  const auto status = BattleStatusMgr::BattleStatus.As<BattleStatus_LevelRace>();
  if (!status) return;
  const bool won = status->gameResult == GameResult::Win;
  IsVictory = won;
  Title = LanguageManager::GetValue(won ? "Win" : "Result_Lose");
  TitleColor = won ? WinColor : LoseColor;
  const int level = BattleContext::MissionIndex;
  SubTitle = LanguageManager::GetValue("LevelRaceStep", EnumName(BattleContext::LevelRaceType), level);
  GameTime = Tarn::Utils::SecondToMinSecFormate(FightTimeMgr::Inst()->GameTime());
  ShowScore = IsDouble();
  if (ShowScore) ShowPoints(status->score, won);
  if (Obstacle() != ModeLock::None) {
    Btn2Label = "";
  } else if (won) {
    Btn2Label = LanguageManager::GetAddColonValue("step", AppendPos::Rear) + LocalNumbers::Text(level + 1);
  }

  using enum CostType;
  int count = ShowCosts(0, {diamond}, bigScale);
  if (const int exp = Result("exp"); exp >= 1) ShowExp(count++, exp, 0);
  count = ShowCosts(count, {gold, powerShard, powerFragment, powerCrystal}, smallScale);
  Run(PlayRewardAnim(count, true));
}

/// `GetCurLevel` is the last level that was passed. After a defeat, the one that was flown comes after it.
void GameOver_LevelRace::ShowPoints(int score, bool won) {
  const LevelRaceType type = BattleContext::LevelRaceType;
  const int level = ProfileMgr::Get<LevelRaceX2Profile>()->GetCurLevel(type) + (won ? 0 : 1);
  const auto race = CfgDataCollection::Get<LevelRaceX2CfgData>()->GetLevelRaceX2Data(type);
  const auto data = race ? race->GetLevelData(level) : nullptr;
  if (!data) return Log::Error(Format("Level {0} of race {1} has no points to reach.", level, EnumName(type)));
  Score = LocalNumbers::Format("{0}/{1}", score, data->targetScore);
}

void GameOver_LevelRace::OnTapBtn2() {
  // The race may have closed since the page opened.
  if (FightFinishPageController::Inst()->IsWaitingPageFinish || Obstacle() != ModeLock::None) return;
  const LevelRaceType type = BattleContext::LevelRaceType;
  const Ref<LevelRaceProfile> profile =
      IsDouble() ? Ref<LevelRaceProfile>(ProfileMgr::Get<LevelRaceX2Profile>()) : ProfileMgr::Get<LevelRaceProfile>();
  RealtimeClient::Disconnect();
  const GameMode mode = BattleContext::GameMode;
  RealtimeHelper::OfflineMission(mode, profile->GetNextLevel(type), Tarn::Utils::GenerateRandomTerrain(mode), type);
}

}  // namespace TarnGUI
