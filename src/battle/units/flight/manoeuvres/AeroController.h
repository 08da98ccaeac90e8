#pragma once
#include <glm/gtc/quaternion.hpp>

#include "core/math/EasingUtils.h"
#include "engine/object/SceneObject.h"

class FlyController;

/// Brings camera and model back to rest within a given time, when a manoeuvre asks for it. Each of these movements runs
/// by itself; asking again begins it anew.
class AeroController : public Component {
 public:
  /// `initAngle` is to be undone on the camera's frame.
  void OnResetCameraoffsetTFRot(glm::vec3 initAngle, float needtime, bool onlyRestX);
  /// The camera's own place and its angles x and y.
  void OnResetCameraAero(float needtime, EasingUtils::EaseType easeType);
  void OnStopResetCameraAero();
  /// What is left of the model's turns.
  void OnResetAeroRotate(float needtime);
  /// The tilt of the model, and how the camera looks into a turn.
  void OnResetFlyControl(float needtime);

  /// One frame.
  void DoUpdate();
  /// All at once.
  void ResetAfterBuildUnit();
  void ResetAfterDestoryUnit();

  void Awake() override;

 private:
  /// One movement.
  struct Reset {
    float Needed = 0, Used = 0;
    bool Runs = false;
    void Begin(float time) { *this = {time, 0, true}; }
    /// Lets a frame pass, and gives the share that is over.
    float Pass();
  };

  void ResetCameraoffsetTFRot(float p);
  void ResetCameraAero(float p);
  void ResetAeroRotate(float p);
  void ResetFightRotate(float p);

  Ref<FlyController> _fly;
  Reset _cameraOffset, _cameraAero, _aeroRotate, _flyControl;
  glm::vec3 _cameraOffsetAngles{0}, _cameraOffsetUndone{0};
  glm::vec3 _aeroAngles{0}, _aeroUndone{0};
  glm::vec3 _cameraAeroPos{0}, _cameraAeroAngles{0};
  EasingUtils::EaseType _easeType = EasingUtils::EaseType::linear;
  float _cameraX = 0;
};
