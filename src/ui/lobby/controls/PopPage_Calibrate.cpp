#include "ui/lobby/controls/PopPage_Calibrate.h"

#include "battle/flow/BattleContext.h"
#include "battle/units/flight/controls/FlightAcceleration.h"
#include "core/events/Messenger.h"
#include "core/time/TimeEx.h"
#include "engine/object/Clock.h"
#include "text/LanguageManager.h"
#include "ui/hud/PausingPage.h"

using Tarn::TimeEx;

namespace TarnGUI {

void PopPage_Calibrate::OnBringIn() {
  Refresh();
  Messenger::AddListener("GameOver", WhileOpen(&PopPage_Calibrate::OnTapClose));
  PausingPage::TurnOffInGameAudio();
}
void PopPage_Calibrate::OnDismiss() { PausingPage::TurnOnInGameAudio(); }

void PopPage_Calibrate::Refresh() {
  Title = LanguageManager::GetValue("RECALIBRATE");
  CloseVisible = false;
  BattleContext::IgnorePauseMode() ? TimeEx::ResumeTime() : TimeEx::PauseTime();
  startTime = Clock::Real();
  timing = true;
  Update();
}

void PopPage_Calibrate::Update() {
  constexpr double kSeconds = 5;
  if (!timing) return;
  const double left = kSeconds - (Clock::Real() - startTime);
  CalibrateTime = static_cast<int>(std::lround(std::max(left, 0.0)));
  if (left < 0) Cancel();
}

bool PopPage_Calibrate::IsCalibrating() const { return timing; }
void PopPage_Calibrate::OnTapClose() { Cancel(); }

void PopPage_Calibrate::Cancel() {
  timing = false;
  FlightAcceleration::setNeutralVector();
  TimeEx::ResumeTime();
  Messenger::Broadcast("Recalibrate", MessengerMode::DontRequireListener);
  HideOnceOpen();
}

}  // namespace TarnGUI
