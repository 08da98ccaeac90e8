#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class SpeedLine;
class SpeedLineParams;

/// Lines that rush past the camera while the player's plane speeds up.
class SpeedLineManager : public Component {
 public:
  std::vector<Ref<SpeedLine>> Lines;  // those below it
  bool IsActive = false;

  void BeginSpeedLine();
  /// Lines that already fly finish their way.
  void StopSpeedLine();
  void ResetParam();

  void Validate() override;
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine StartLines();

  Ref<SpeedLineParams> _speedLineParams;
  TaskHandle _starting;
};
