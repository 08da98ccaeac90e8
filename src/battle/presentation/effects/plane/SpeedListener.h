#pragma once
#include "engine/object/SceneObject.h"

/// Hears, in each frame, how the player's plane changes its speed.
class SpeedListener : public Component {
 public:
  enum class SpeedStatus { Normal = 0, SpeedUp = 1, SpeedDown = 2, None = 3 };

 protected:
  /// From now on `OnSpeed` is called, as long as the component exists.
  void ListenToSpeed();
  virtual void OnSpeed(SpeedStatus status) = 0;

 private:
  void OnUpSpeed();
  void OnDownSpeed();
  void OnAdjustSpeed();
};
