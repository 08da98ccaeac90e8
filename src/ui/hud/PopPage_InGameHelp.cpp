#include "ui/hud/PopPage_InGameHelp.h"

#include "core/time/TimeEx.h"
#include "text/LanguageManager.h"
#include "ui/hud/PausingPage.h"

void PopPage_InGameHelp::OnCreate() { Title = LanguageManager::GetValue("HELP"); }
void PopPage_InGameHelp::OnBringIn() { PausingPage::TurnOffInGameAudio(); }
void PopPage_InGameHelp::OnTapClose() {
  Tarn::TimeEx::ResumeTime();
  Hide();
  PausingPage::TurnOnInGameAudio();
}
