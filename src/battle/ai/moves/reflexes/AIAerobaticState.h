#pragma once
#include "battle/ai/AerobaticFlight.h"
#include "battle/ai/moves/State.h"
#include "battle/ai/moves/reflexes/MissileWatch.h"

/// Flies manoeuvres: those that dodge missiles, after a moment of shock, and those that other states start.
class AIAerobaticState : public State {
 public:
  /// The manoeuvre begins in the next frame.
  static void StartAerobaticMove(AIEntity& entity, AIAerobaticType aerobaticType);

  bool AIExcute(AIEntity& entity) override;

 private:
  void WatchForMissiles(AIEntity& entity);
  static AIAerobaticType ChooseAerobatic();

  MissileWatch _watch;
  double _nextAerobaticTime = -1;  // -1: none is to come
  AerobaticFlight _flight;
};
