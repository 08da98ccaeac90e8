#include "battle/flow/FightTimeMgr.h"

#include <algorithm>

#include "battle/flow/BattleManager.h"
#include "engine/object/Clock.h"

Weak<FightTimeMgr> FightTimeMgr::_instance;

Ref<FightTimeMgr> FightTimeMgr::Inst() {
  if (!_instance) _instance = FindFirst<FightTimeMgr>();
  if (!_instance) SceneObject::Create("FightTimeMgr")->Add<FightTimeMgr>();  // its `Awake` sets `_instance`
  return _instance.Get();
}

void FightTimeMgr::Awake() { _instance = this; }
void FightTimeMgr::OnDestroy() { _instance = nullptr; }

void FightTimeMgr::Timing(float limit) {
  timing = true;
  limitTime = limit;
  gameTime = timeSnippet = 0;
}
void FightTimeMgr::StopTiming() { timing = false; }
bool FightTimeMgr::IsTimeOut() const { return limitTime > 0 && limitTime <= gameTime; }
float FightTimeMgr::GameTime() const { return gameTime; }
float FightTimeMgr::DisplayTime() const { return limitTime > 0 ? std::max(limitTime - gameTime, 0.f) : gameTime; }

void FightTimeMgr::Update() {
  if (!timing || BattleManager::IsMoviePlaying()) return;
  timeSnippet += Clock::Frame();
  if (timeSnippet <= 1) return;
  gameTime += 1;  // a long frame leaves the rest to the next ones
  timeSnippet -= 1;
}
