/*
 * Pairs a missile watch with a pause between decisions.
 */
#pragma once
#include "battle/ai/moves/State.h"
#include "battle/ai/moves/reflexes/MissileWatch.h"

/// Bosses drop flares, sometimes.
class FireDecoyState : public State {
 public:
  void AIEnter(AIEntity& entity) override;
  bool AIExcute(AIEntity& entity) override;

 private:
  MissileWatch _watch;
  // Set whether or not a decoy was dropped.
  double _lastJudgeTime = 0;
};
