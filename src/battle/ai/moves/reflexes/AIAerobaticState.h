#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/AIAerobaticType.h"
#include "battle/ai/moves/State.h"
#include "battle/ai/moves/reflexes/MissileWatch.h"

/// Flies manoeuvres: away from missiles, after a moment of shock, and those that somebody else starts.
class AIAerobaticState : public State {
 public:
  /// It begins in the next frame.
  static void StartAerobaticMove(AIEntity& entity, AIAerobaticType aerobaticType);

  bool AIExcute(AIEntity& entity) override;

 private:
  void WatchForMissiles(AIEntity& entity);
  static AIAerobaticType ChooseAerobatic();
  void DoAerobaticMove(AIEntity& entity);
  void End(AIEntity& entity);

  void HorizRoll(AIEntity& entity, float direct);
  void DoBack(AIEntity& entity);
  void DoRapidBack(AIEntity& entity);
  void DoTop(AIEntity& entity);

  /// Pulls the nose up by so many degrees in all, within about `time`. True once that is done.
  bool PullUp(AIEntity& entity, float degrees, float goal, float time);
  /// Back to level flight, the other way.
  void RollOut(AIEntity& entity);

  MissileWatch _watch;
  double _nextAerobaticTime = -1;  // -1: none is to come

  // ---- of the present one
  bool _curInAerobatic = false;
  float _turned = 0, _turnVelocity = 0;  // pitch or roll, in degrees
  double _pullUpEnd = 0;
  glm::quat _reverseRotation{1, 0, 0, 0};
  float _horizSpeed = 200, _horizVelocity = 0;  // aside
  float _levelVelocity = 0;                     // of the model's roll
};
