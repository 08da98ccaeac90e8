#include "ui/hud/markers/MissileWarning.h"

#include "battle/flow/BattleManager.h"
#include "engine/object/Clock.h"
#include "ui/widgets/effects/TwinkleUISprite.h"

void MissileWarning::Awake() { Hide(); }
void MissileWarning::Hide() { SetAlpha(0); }
void MissileWarning::SetAlpha(float alpha) {
  mainAlpha = glm::clamp(alpha, 0.f, 1.f);
  cg->Alpha = mainAlpha;
}

void MissileWarning::ShowWarning(float sustain) {
  timeToFadeout = std::max(timeToFadeout, Clock::Real() + std::max(sustain, 1.f));
  mainState = WarningState::Fadein;
  twinkle->Twinkle();
}

void MissileWarning::Update() {
  if (mainState == WarningState::Wait) return;
  if (BattleManager::IsGameOver()) return Hide();
  switch (mainState) {
    case WarningState::Fadein:
      SetAlpha(mainAlpha + Clock::UnscaledFrame());
      if (mainAlpha >= 1) mainState = WarningState::Sustain;
      break;
    case WarningState::Sustain:
      if (timeToFadeout < Clock::Real()) mainState = WarningState::Fadeout;
      break;
    default:
      SetAlpha(mainAlpha - 2 * Clock::UnscaledFrame());
      if (mainAlpha <= 0) mainState = WarningState::Wait;
  }
}
