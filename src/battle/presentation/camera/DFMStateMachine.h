#pragma once
#include "engine/object/SceneObject.h"

class PlayerPlaneAction;

enum class DfmStateEnum { Entering = 0, Following = 1, None = 2 };

/// Lets the player's plane follow its target by itself for a while. What it turns comes on top of how he steers.
class DFMStateMachine : public Component {
 public:
  static inline DfmStateEnum dfmStateEnum = DfmStateEnum::None;
  /// It begins nearer than that, squared.
  static constexpr int DfmSqrDis = 2'250'000;
  /// Whether it aims straight at a target that stands still, and how far ahead of others.
  static inline bool DynamicPredict = true;
  static inline float PredictTargetSpeed = 200;

  Ref<::PlayerPlaneAction> PlayerPlaneAction;
  /// How the plane has turned to the side in the last frame, in 60 degrees a second.
  float followOffset = 0;

  void BeginDfm();
  void ChangeToExitState();
  /// One frame, as long as it follows.
  void UpdateOfDFMStateMachine();

  void Awake() override;
  void OnDestroy() override;

 private:
  void BeginToFollow();
  void Follow();

  double beginTime = 0;
  float dfmFollowLeftTime = 0;
  glm::vec3 lastTargetPosition{0};
};
