#pragma once
#include "engine/object/SceneObject.h"

class FlyController;

/// Lets the player's plane be flown into the picture, and then hands it to him at the speed that it has.
class PlayerEnterAnimTrigger : public Component {
 public:
  static constexpr int LateOrder = -1;  // after `EnterAnimMgr`

  /// The player may steer.
  bool IsFinished = false;

  Routine Play(bool revive);
  void ResetAfterDestoryUnit();

  void Awake() override;
  void LateUpdate() override;

 private:
  void MeasureSpeed();

  Ref<FlyController> _playerControl;
  glm::vec3 _lastPos{0};
  bool _isPlaying = false;
  int playedTimes = 0;
};
