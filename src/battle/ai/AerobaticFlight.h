#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/AIAerobaticType.h"

class IAIPlaneEntity;

/// Flies manoeuvres, while the plane goes on ahead.
class AerobaticFlight {
 public:
  AIAerobaticType Type = AIAerobaticType::none;

  void Start(const IAIPlaneEntity& entity, AIAerobaticType type);
  /// One frame. After the last one of a manoeuvre, `Type` is `none`.
  void Fly(IAIPlaneEntity& entity);

 private:
  void HorizRoll(IAIPlaneEntity& entity, float direct);
  void DoBack(IAIPlaneEntity& entity);
  void DoRapidBack(IAIPlaneEntity& entity);
  void DoTop(IAIPlaneEntity& entity);

  /// Pulls the nose up by so many degrees in all, within about `time`. True once that is done.
  bool PullUp(IAIPlaneEntity& entity, float degrees, float goal, float time);
  /// Rolls back to level flight, which now leads the other way.
  void RollOut(IAIPlaneEntity& entity);
  void End();

  float _turned = 0, _turnVelocity = 0;  // pitch or roll, in degrees
  double _pullUpEnd = 0;
  glm::quat _reverseRotation{1, 0, 0, 0};
  float _horizSpeed = 200, _horizVelocity = 0;  // aside
  float _levelVelocity = 0;                     // of the model's roll
};
