#include "battle/flow/FightFinishPageController.h"

#include "app/Utils.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/flow/BattleMode.h"
#include "battle/flow/status/BattleStatusMgr.h"
#include "battle/flow/status/BattleStatus_Offline.h"
#include "battle/presentation/BattleUIAgent.h"
#include "battle/presentation/audio/BGMController.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/presentation/texts/TextManager.h"
#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "core/RealTimeInvoker.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "platform/sdk/Recorder.h"
#include "server/player/GameWatchdog.h"
#include "text/LanguageManager.h"
#include "ui/hud/results/GameOver_Base.h"
#include "ui/hud/results/PopPage_GameOverAnimPage.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/progression/PopPage_PlaneUnlock.h"

using TarnGUI::GameOver_Base;
using TarnGUI::PopPage_GameOverAnimPage;
using TarnGUI::PopPage_PlaneUnlock;

void FightFinishPageController::SetOverPageReady() {
  if (BattleManager::Exist()) BattleManager::Inst()->SetOverPageReady(true);
}

void FightFinishPageController::FinishGame() {
  StopAllTasks();
  IsWaitingPageFinish = hasPlaneUnlock = false;
  Run(Freeze());
  Run(ShowPages());
}

/// Stops the game's time. This ends with the battle's scene, so it can't stop the next battle.
Routine FightFinishPageController::Freeze() {
  co_await RealSeconds(3);
  Tarn::TimeEx::PauseTime();
}

Routine FightFinishPageController::ShowPages() {
  if (FadeControl::Exist()) FadeControl::Inst()->SetToTransparent();
  BattleUIAgent::Inst()->GameOver();
  BattleUIAgent::BringOutHUD();
  PageMgr::HideAllPopPage();
  BGMController::Inst()->FadeOut();
  Messenger::Broadcast("TurnInGameAudio", false);
  Run(ShowGameResultBanner());
  co_await RealSeconds(2);

  if (const auto recorder = Recorder::Inst(); recorder->IsRecording()) recorder->Stop();  // the video is of the fight
  if (FadeControl::Exist()) FadeControl::Inst()->SetToTransparent();
  RealTimeInvoker::InvokeDelay({this, &FightFinishPageController::SetOverPageReady}, 1);
  if (TextManager::Exist()) TextManager::Inst()->Owner().SetActive(false);  // its last lines would lie over the page
  IsWaitingPageFinish = true;
  co_await ShowResult();
  co_await ShowLevelUp();
  co_await ShowNewPlanes();

  if (BattleContext::IsOnlineMode()) {
    GameWatchdog::SeekEvent_RequestUpdateUserProfile();
  } else if (BattleManager::Exist()) {
    BattleManager::Inst()->PostGameResult();
  }
  IsWaitingPageFinish = false;
  if (_isStranded) Tarn::Utils::LoadToHangar();
}

// ---------------------------------------------------------------- the banner

/// Empty where nothing is won or lost.
static std::string BannerKey() {
  if (BattleContext::IsOnlineMode()) return "MatchFinished";
  const auto status = BattleStatusMgr::BattleStatus.As<BattleStatus_Offline>();
  if (!status) return "";
  const bool won = status->gameResult == GameResult::Win;
  switch (status->gameMode) {
    case GameMode::SURVIVAL:
      return "GAMEOVER";
    case GameMode::LABS_NAVAL_BATTLE:
      return won ? "Result_MissionComplete" : "Result_MissionFailed";
    default:
      return won ? "Result_CareerComplete" : "Result_CareerFailed";
  }
}
Routine FightFinishPageController::ShowGameResultBanner() {
  const std::string key = BannerKey();
  if (key.empty()) co_return;
  const Ref<PopPage_GameOverAnimPage> banner =
      PageMgr::ShowPopPage("PopPage_GameOverAnimPage", {{"txt", LanguageManager::GetValue(key)}})
          .As<PopPage_GameOverAnimPage>();
  co_await RealSeconds(1);
  if (banner && banner->Shown) banner->OnTapClose();
}

// ---------------------------------------------------------------- the pages

/// Shows the mode's page until all rewards have come in, for half a second at least.
Routine FightFinishPageController::ShowResult() {
  const std::string name = BattleMode::Of(BattleContext::GameMode).ResultPage;
  const Ref<GameOver_Base> page = name.empty() ? nullptr : TarnGUI::PageHepler::ShowGameOverPage(name);
  _isStranded = !page && (!name.empty() || BattleContext::IsOnlineMode());  // no other page leads the player back
  co_await RealSeconds(0.2f);
  const double begin = Clock::Real();
  co_await Until([page] { return !page || page->IsAnimationFinished; });
  co_await Until([begin] { return Clock::Real() - begin >= 0.5; });
}

Routine FightFinishPageController::ShowLevelUp() {
  GameWatchdog::SeekEvent_PlayerUpgrade();
  const auto page = PageMgr::GetPage("LevelUpPage", nullptr, false);
  co_await Until([page] { return !page || !page->Shown; });
}

Routine FightFinishPageController::ShowNewPlanes() {
  co_await NextFrame;
  PopPage_PlaneUnlock::StatisticsNewPlane();
  co_await Until([this] { return !hasPlaneUnlock; });
}
