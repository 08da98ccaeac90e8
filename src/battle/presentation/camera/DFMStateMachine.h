#pragma once
#include "engine/object/SceneObject.h"

class PlayerPlaneAction;

enum class DfmStateEnum { Entering = 0, Following = 1, None = 2 };

/// Lets the player's plane follow its target by itself for a while.
class DFMStateMachine : public Component {
 public:
  static inline DfmStateEnum dfmStateEnum = DfmStateEnum::None;
  /// It begins nearer than that, squared.
  static constexpr int DfmSqrDis = 2'250'000;

  Ref<::PlayerPlaneAction> PlayerPlaneAction;

  /// One frame, as long as it follows.
  void UpdateOfDFMStateMachine();
};
