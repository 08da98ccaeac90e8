#include "battle/flow/missions/TimedMissionController.h"

#include "battle/flow/FightTimeMgr.h"
#include "text/LanguageManager.h"
#include "ui/hud/BattleUIAgent.h"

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

void TimedMissionController::WarnOfEnd(float lastTime, float time) {
  const auto hud = BattleUIAgent::Inst();
  const auto passes = [=](float moment) { return time < moment && lastTime >= moment; };
  if (passes(31)) hud->WarningTime(LanguageManager::GetValue("PVP30SecLeft"), 2);
  if (passes(13)) hud->WarningTime(LanguageManager::GetValue("PVPEndIn"), 1.5f);
  if (time > 0 && time < 11) hud->CountdownTime(static_cast<int>(time));
}
void TimedMissionController::OnTimeOut() { Finish(GameResult::Lose); }
