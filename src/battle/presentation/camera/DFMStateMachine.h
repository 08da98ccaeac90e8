#pragma once
#include "battle/units/weapons/TargetSpeed.h"
#include "engine/object/SceneObject.h"

class PlayerPlaneAction;

enum class DfmStateEnum { Entering = 0, Following = 1, None = 2 };

/// Lets the player's plane follow its target by itself for a while. These turns are added to those that he steers.
class DFMStateMachine : public Component {
 public:
  static inline DfmStateEnum dfmStateEnum = DfmStateEnum::None;
  /// The plane begins to follow a target that is nearer than this, squared.
  static constexpr int DfmSqrDis = 2'250'000;
  /// At a target that stands still the plane aims straight, if `DynamicPredict` is on. It aims ahead of others, as if
  /// they flew at `PredictTargetSpeed`.
  static inline bool DynamicPredict = true;
  static inline float PredictTargetSpeed = 200;

  Ref<::PlayerPlaneAction> PlayerPlaneAction;
  /// How the plane has turned to the side in the last frame, in 60 degrees a second.
  float followOffset = 0;

  void BeginDfm();
  void ChangeToExitState();
  /// One frame, while the plane follows its target.
  void UpdateOfDFMStateMachine();

  void Awake() override;
  void LateUpdate() override;
  void OnDestroy() override;

 private:
  void BeginToFollow();
  void Follow();
  void Watch(const Ref<SceneObject>& target);

  double beginTime = 0;
  float dfmFollowLeftTime = 0;
  Weak<SceneObject> _target;
  TargetSpeed _place, _ahead, _up;  // of the target
};
