#include "ui/hud/PopPage_InGameSetting.h"

#include "battle/presentation/BattleUIAgent.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "core/events/Messenger.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void PopPage_InGameSetting::OnBringIn() {
  Title = LanguageManager::GetValue("Contols");
  const auto profile = ProfileMgr::LocalUserProfile();
  IsControlPad = profile->IsControlPad;
  IsRevertY = profile->IsRevertY;
  PausingPage::OnBringIn();
}

// ---------------------------------------------------------------- how the player steers

static void TellOfChange() { Messenger::Broadcast("RefreshSetting", MessengerMode::DontRequireListener); }

void PopPage_InGameSetting::Choose(bool controlPad) {
  if (IsControlPad == controlPad) return;
  IsControlPad = controlPad;
  if (!controlPad) FlightAcceleration::setNeutralVector();
  ProfileMgr::LocalUserProfile()->IsControlPad = controlPad;
  TellOfChange();
}
void PopPage_InGameSetting::OnTapGravity() { Choose(false); }
void PopPage_InGameSetting::OnTapControlPad() { Choose(true); }

void PopPage_InGameSetting::OnTapRevertY() {
  IsRevertY = !IsRevertY;
  ProfileMgr::LocalUserProfile()->IsRevertY = IsRevertY;
  TellOfChange();
}

// ---------------------------------------------------------------- ways out

void PopPage_InGameSetting::OnTapCommand() { GoTo("PopPage_Instructions"); }
void PopPage_InGameSetting::OnTapHelp() { GoTo("PopPage_InGameHelp"); }
void PopPage_InGameSetting::OnTapKeyPos() {
  if (BattleUIAgent::Exist()) BattleUIAgent::BringOutHUD();
  GoTo("KeyPositionSettingPage");
}

}  // namespace TarnGUI
