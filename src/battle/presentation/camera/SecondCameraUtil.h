#pragma once
#include <glm/vec2.hpp>

#include "engine/object/SceneObject.h"

struct DragGesture;
class Camera;
class TouchJoyStick;

/// A camera that the player turns around his plane with a finger. It comes nearer where a hill stands in between.
class SecondCameraUtil : public Component {
 public:
  static constexpr int LateOrder = 1;  // the plane has moved by then

  /// What it looks at, beside the plane's own place.
  glm::vec3 focusOffset{0, 4, 0};
  float initDistance = 30;
  /// Where it begins: how far above and beside the plane's back, in degrees.
  glm::vec3 initEuler{8, 0, 0};
  glm::vec2 speedScale{1, 1};

  void Init(const Ref<SceneObject>& airplane, const Ref<SceneObject>& secondCamera);
  void ResetPos();
  glm::vec3 FocusPos() const;
  /// From the focus to the camera.
  glm::vec3 CollisionDetection(glm::vec3 direction) const;

  void OnEnable() override;
  void OnDisable() override;
  void LateUpdate() override;

 private:
  void OnSwitchCamera();
  void OnFingerDrag(DragGesture& drag);
  bool MayTurn(const DragGesture& drag);
  bool IsShown() const;

  Ref<SceneObject> planeTf, secCameraTf, rotateTf;
  Ref<::TouchJoyStick> TouchJoyStick;
  glm::vec3 _offsetEuler{0};
  bool _dragging = false;
};
