#include "ui/hud/markers/MissileWarning.h"

#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleManager.h"
#include "battle/units/UnitManager.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"
#include "ui/widgets/effects/TwinkleUISprite.h"

static constexpr const char* kUsedFlares = "UsedFlares";

void MissileWarning::Awake() { Hide(); }
void MissileWarning::OnEnable() {
  Messenger::AddListener("DecoyFire", WhileEnabled(&MissileWarning::OnFlares));
  Messenger::AddListener("NewLife", WhileEnabled(&MissileWarning::OnNewLife));
}
void MissileWarning::OnNewLife() {
  Hide();
  mainState = WarningState::Wait;
}
void MissileWarning::ShowHint(bool shown) {
  flares->SetActive(shown);
  plain->SetActive(!shown);
}
void MissileWarning::OnFlares() {
  ShowHint(false);
  const auto& prefs = ProfileMgr::LocalUserProfile()->Prefs;
  if (!prefs->HasKey(kUsedFlares)) prefs->SetBool(kUsedFlares, true);
}

void MissileWarning::Hide() { SetAlpha(0); }
void MissileWarning::SetAlpha(float alpha) {
  mainAlpha = glm::clamp(alpha, 0.f, 1.f);
  cg->Alpha = mainAlpha;
}

void MissileWarning::ShowWarning(float sustain) {
  timeToFadeout = std::max(timeToFadeout, Clock::Real() + std::max(sustain, 1.f));
  mainState = WarningState::Fadein;
  twinkle->Twinkle();
  ShowHint(!ProfileMgr::LocalUserProfile()->Prefs->HasKey(kUsedFlares));
}

void MissileWarning::Update() {
  if (mainState == WarningState::Wait) return;
  const auto player = BattleContext::FindCurrentPlayerUnit();
  if (BattleManager::IsGameOver() || !player || !player->IsAlive()) return Hide();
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
