#include "ui/hud/PausingPage.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

static void TurnInGameAudio(bool on) {
  if (on && BattleManager::IsGameOver()) return;  // after the battle it stays silent
  if (!BattleContext::IgnorePauseMode()) {
    Messenger::Broadcast("TurnInGameAudio", on, MessengerMode::DontRequireListener);
  }
}
void PausingPage::TurnOffInGameAudio() { TurnInGameAudio(false); }
void PausingPage::TurnOnInGameAudio() { TurnInGameAudio(true); }

void PausingPage::OnBringIn() {
  _goesOn = false;
  if (!BattleContext::IgnorePauseMode()) Tarn::TimeEx::PauseTime();
  TurnOffInGameAudio();
}
void PausingPage::OnDismiss() {
  if (!_goesOn) {
    if (!BattleContext::IgnorePauseMode()) Tarn::TimeEx::ResumeTime();
    TurnOnInGameAudio();
  }
}

void PausingPage::OnTapClose() {
  _goesOn = false;
  Hide();
}

void PausingPage::GoTo(const char* page) {
  _goesOn = true;
  Hide();
  PageMgr::ShowPopPage(page);
}

}  // namespace TarnGUI
