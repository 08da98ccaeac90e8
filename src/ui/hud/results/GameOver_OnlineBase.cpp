#include "ui/hud/results/GameOver_OnlineBase.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "config/modes/GameModeHelper.h"
#include "profiles/records/ReputationProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"

namespace TarnGUI {

void GameOver_OnlineBase::OnCreate() {
  GameOver_Base::OnCreate();
  Btn2Label = "";
  SubTitle = LocalizeUtils::GetGameModeName(BattleContext::GameMode);
  battleStatus = BattleStatusMgr::BattleStatus.As<BattleStatus_Online>();
  if (battleStatus) ShowOutcome();
  const int change = battleStatus ? battleStatus->reputation : 0;
  Credit = std::clamp(ProfileMgr::Get<ReputationProfile>()->ReputationValue + change, 0, 100);
  RefreshReward(0, true);
}

void GameOver_OnlineBase::ShowOutcome() {
  if (GameModeHelper::IsNullCampMode(BattleContext::GameMode)) return ShowRank(battleStatus->fightRank);
  const auto show = [this](const char* title, const Color& color, bool isVictory) {
    Title = LanguageManager::GetValue(title);
    TitleColor = color;
    IsVictory = isVictory;
  };
  switch (battleStatus->gameResult) {
    case GameResult::None:
      return show("GAMEOVER", WinColor, true);
    case GameResult::Win:
      return show("Result_Win", WinColor, true);
    case GameResult::Lose:
      return show("Result_Lose", LoseColor, false);
    case GameResult::Planish:
      return show("Result_Planish", DrawColor, false);
  }
}
void GameOver_OnlineBase::ShowRank(int rank) {
  Title = LanguageManager::GetValue("Event_Rank", rank);
  IsVictory = rank >= 1 && rank <= 3;
  TitleColor = IsVictory ? WinColor : LoseColor;
}

void GameOver_PVP::OnCreate() {
  GameOver_OnlineBase::OnCreate();
  MedalVisible = !GameModeHelper::IsFreeMode(BattleContext::GameMode);
  if (!battleStatus) return;
  Score = LocalNumbers::Format("{0} : {1}", battleStatus->OwnScore(), battleStatus->OpponentScore());
  const int medal = Result("medal");
  if (MedalVisible) Medal = LocalNumbers::Format("{0:+0}", medal);
}

void GameOver_SC::OnCreate() {
  GameOver_OnlineBase::OnCreate();
  if (battleStatus) Tip = LanguageManager::GetValue("EncourageTip_" + std::to_string(battleStatus->fightRank));
}

void GameOver_FreeFight::OnCreate() {
  GameOver_OnlineBase::OnCreate();
  ResultBtnVisible = false;
}

}  // namespace TarnGUI
