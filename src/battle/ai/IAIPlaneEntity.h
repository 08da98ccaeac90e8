#pragma once
#include "engine/object/SceneObject.h"

class AIPlaneAction;

/// The pilot of a plane that no person flies. He turns it, sets its speed and fires; `AIControl` flies it ahead.
class IAIPlaneEntity : public Object {
 public:
  explicit IAIPlaneEntity(const Ref<AIPlaneAction>& planeAction);

  Ref<AIPlaneAction> PlaneAction;
  Ref<SceneObject> AITrans;  // what he turns
  Ref<SceneObject> Fighter;  // the model below, which leans into turns
  Ref<SceneObject> AttackTarget;
  float CurrentSpeed = 0;     // in units a second
  float RotateZVelocity = 0;  // of the model's leaning

  /// One frame.
  virtual void ExecuteMachine() = 0;
  /// Some unit was hit. Both units are told by their hash codes.
  virtual void OnApplyDamage(int sufferHashCode, int attackerHashCode);

  /// The largest float without a target.
  float SqrDistanceToTarget() const;
};
