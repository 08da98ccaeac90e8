#include "battle/presentation/camera/PlayerEnterAnimTrigger.h"

#include "app/lua/LuaEnvManager.h"
#include "battle/flow/BattleContext.h"
#include "battle/presentation/camera/EnterAnimMgr.h"
#include "battle/presentation/camera/FadeControl.h"
#include "battle/units/flight/FlyController.h"
#include "core/Guarded.h"
#include "engine/object/Clock.h"

void PlayerEnterAnimTrigger::Awake() {
  _playerControl = Get<FlyController>();
  _lastPos = Owner().Position();
}

Routine PlayerEnterAnimTrigger::Play(bool revive) {
  constexpr float kDark = 0.5f;  // seconds until the screen is dark: nobody sees the plane appear
  _isPlaying = true;
  IsFinished = false;
  SetEnabled(false);
  const bool returns = revive || playedTimes > 0;  // a new round is no new life, but begins in the dark, too
  if (returns && FadeControl::Exist()) {
    const bool isDark = FadeControl::Inst()->IsBlack();  // since the last round ended
    FadeControl::Inst()->FadeoutThenFadein(0);
    if (!isDark) co_await RealSeconds(kDark);
  }
  if (const auto entries = EnterAnimMgr::Inst()) {
    const auto rules = LuaEnvManager::Exist() ? LuaEnvManager::Inst()->FuncMgr : nullptr;
    const int count = entries->PlayerAnimClipsCount();
    int clip = 0;
    // An error in the script mustn't keep the plane from its entry: without one the player could never fly.
    Guarded("The script that chooses the player's entry", [&] {
      if (rules) clip = rules->GetPlayerEnterAnimIdx(BattleContext::GameMode, playedTimes, count);
    });
    entries->PlayPlayerBeginAnim(clip);
  }
  _lastPos = Owner().Position();
  SetEnabled(true);
  playedTimes++;
}

void PlayerEnterAnimTrigger::LateUpdate() {
  if (!_isPlaying) return;
  if (EnterAnimMgr::IsAnimPlaying()) return MeasureSpeed();
  _isPlaying = false;
  IsFinished = true;
  SetEnabled(false);
}

/// Takes the plane's speed from its way in this frame. The clip's last frame doesn't count, since the clip ended within
/// it.
void PlayerEnterAnimTrigger::MeasureSpeed() {
  const glm::vec3 way = Owner().Position() - std::exchange(_lastPos, Owner().Position());
  if (Clock::Frame() > 0) _playerControl->powerSystem.currentSpeed = glm::length(way) / Clock::Frame();
}

void PlayerEnterAnimTrigger::ResetAfterDestoryUnit() { _isPlaying = IsFinished = false; }
