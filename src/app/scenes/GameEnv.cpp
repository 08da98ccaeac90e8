#include "app/scenes/GameEnv.h"

#include "app/scenes/TimeWatcher.h"
#include "battle/flow/BattleContext.h"
#include "config/modes/GameMode.h"
#include "engine/object/Clock.h"
#include "server/player/GameWatchdog.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

namespace Tarn {

float GameEnv::REPEAT_INTERVAL = 1;

/// The program ends: nothing else ends this object.
void GameEnv::Release() { ProfileMgr::LocalUserProfile()->Save(); }

TerrainName GameEnv::GetDebugTerrain(TerrainName originTerrain) const {
  return debug && BattleContext::GameMode != GameMode::LABS_NAVAL_BATTLE ? debugTerrain : originTerrain;
}

void GameEnv::RepeatingCall() {}

void GameEnv::Start() {
  Owner().Add<TimeWatcher>();
  nextRepeatTime = Clock::Game() + REPEAT_INTERVAL;
}

void GameEnv::Update() {
  GameWatchdog::Update();
  if (Clock::Game() <= nextRepeatTime) return;
  nextRepeatTime = Clock::Game() + REPEAT_INTERVAL;
  RepeatingCall();
}

void GameEnv::OnPause(bool paused) {
  IsLeft = paused;
  if (paused) ProfileMgr::LocalUserProfile()->Save();
}

}  // namespace Tarn
