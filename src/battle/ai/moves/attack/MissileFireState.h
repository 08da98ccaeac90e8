#pragma once
#include "battle/ai/moves/State.h"

/// Fires a missile, or two.
class MissileFireState : public State {
 public:
  void AIEnter(AIEntity& entity) override;
  bool AIExcute(AIEntity& entity) override;

 private:
  static bool NeedDoubleFire(const AIEntity& entity);

  int _fireMissileCnt = 0;  // still to come
  double _fireNextMissileTime = 0;
};
