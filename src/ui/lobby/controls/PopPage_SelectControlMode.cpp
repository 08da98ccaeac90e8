#include "ui/lobby/controls/PopPage_SelectControlMode.h"

#include "battle/units/flight/controls/FlightAcceleration.h"
#include "core/events/Messenger.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/widgets/buttons/CustomButton.h"

namespace TarnGUI {

constexpr int kTilt = 1, kStick = 2;

void PopPage_SelectControlMode::OnBringIn() {
  SelectMode = 0;
  Title = LanguageManager::GetValue("Contols");
  Message = LanguageManager::GetValue("tHint_selectAControl");
  CloseVisible = false;
}

void PopPage_SelectControlMode::OnTapGravity() { Choose(kTilt); }
void PopPage_SelectControlMode::OnTapControlPad() { Choose(kStick); }

void PopPage_SelectControlMode::Choose(int mode) {
  if (SelectMode != mode) {
    SelectMode = mode;
    if (mode == kTilt) FlightAcceleration::setNeutralVector();
    ProfileMgr::LocalUserProfile()->IsControlPad = mode == kStick;
    Messenger::Broadcast("RefreshSetting", MessengerMode::DontRequireListener);
  }
  CustomButton::PlayDefaultButtonSound();
  Messenger::Broadcast("MSG_SelectControlMode", MessengerMode::DontRequireListener);
}

void PopPage_SelectControlMode::OnTapConfirm() {
  if (SelectMode == 0) return;
  Hide();
  Messenger::Broadcast("MSG_ConfirmSelectControl", MessengerMode::DontRequireListener);
}

}  // namespace TarnGUI
