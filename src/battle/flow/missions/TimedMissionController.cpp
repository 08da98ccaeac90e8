#include "battle/flow/missions/TimedMissionController.h"

#include "battle/flow/FightTimeMgr.h"
#include "battle/presentation/BattleUIAgent.h"

void TimedMissionController::StartClock(int seconds) {
  lastGameTime = -1;
  FightTimeMgr::Inst()->Timing(static_cast<float>(seconds));
}

void TimedMissionController::Update() {
  if (!isFighting) return;
  const auto clock = FightTimeMgr::Inst();
  const float time = clock->DisplayTime();
  if (time != lastGameTime) {
    ShowTime(time);
    WarnOfEnd(lastGameTime, time);
    lastGameTime = time;
  }
  if (clock->IsTimeOut()) OnTimeOut();
}

void TimedMissionController::WarnOfEnd(float lastTime, float time) { BattleUIAgent::Inst()->WarnOfEnd(lastTime, time); }
void TimedMissionController::OnTimeOut() { MissionFailed(); }
