#include "ui/hud/PopPage_Pause.h"

#include "battle/flow/BattleContext.h"
#include "config/modes/GameModeHelper.h"
#include "core/events/Messenger.h"
#include "hangar/tutorials/TutorialController.h"
#include "hangar/tutorials/TutorialMgr.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"

namespace TarnGUI {

void PopPage_Pause::OnCreate() { Title = LanguageManager::GetValue("Menu"); }

void PopPage_Pause::OnBringIn() {
  RefreshBtnVisible();
  PausingPage::OnBringIn();
  IsControlPad = ProfileMgr::LocalUserProfile()->IsControlPad;
  Messenger::AddListener("GameOver", WhileOpen(&PopPage_Pause::OnTapClose));
}

void PopPage_Pause::RefreshBtnVisible() {
  const bool isTutorial = TutorialMgr::IsWork();
  ShowSetting = !isTutorial;
  ShowExit =
      GameModeHelper::CanExitMode(BattleContext::GameMode) && !TutorialMgr::HasToLearn(TutorialStage::LearnFight);
  ExitLabel = LanguageManager::GetValue(isTutorial ? "Quit" : "SURRENDER");
}

void PopPage_Pause::OnTapSetting() { GoTo("PopPage_InGameSetting"); }
void PopPage_Pause::OnTapReCalibrate() {
  if (!IsControlPad) GoTo("PopPage_Calibrate");
}

void PopPage_Pause::OnTapSurrender() {
  OnTapClose();
  if (!TutorialMgr::IsWork()) {
    Messenger::Broadcast("Surrender", MessengerMode::DontRequireListener);
  } else if (TutorialController::Exist()) {
    TutorialController::Inst()->ReturnToHangar();
  }
}

}  // namespace TarnGUI
