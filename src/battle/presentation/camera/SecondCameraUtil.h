#pragma once
#include "battle/presentation/camera/OrbitControl.h"

/// A camera that the player turns around his plane with a finger. It comes nearer where a hill stands in between.
class SecondCameraUtil : public Component {
 public:
  static constexpr int LateOrder = 1;  // the plane has moved by then

  /// The point that the camera looks at, beside the plane's own place.
  glm::vec3 focusOffset{0, 4, 0};
  float initDistance = 30;
  /// Where the camera begins: how far above and beside the plane's back, in degrees.
  glm::vec3 initEuler{8, 0, 0};
  /// How fast a finger turns it up and down, and aside.
  glm::vec2 speedScale{1};

  void Init(const Ref<SceneObject>& airplane, const Ref<SceneObject>& secondCamera);
  void ResetPos();
  glm::vec3 FocusPos() const;
  /// Writes where it stands into the log.
  void PrintParams() const;

  void OnEnable() override;
  void LateUpdate() override;

 private:
  void OnSwitchCamera();
  void OnFingerDrag(DragGesture& drag);
  bool IsShown() const;

  Ref<SceneObject> planeTf, secCameraTf, rotateTf;
  OrbitControl _orbit;
  glm::vec3 _offsetEuler{0};
};
