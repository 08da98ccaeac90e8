#pragma once
#include "core/MonoSingleton.h"

class Camera;

/// The part of the screen in which the hangar's gestures begin. Four objects of the scene mark its edges.
class FingerRect : public MonoSingleton<FingerRect> {
 public:
  Ref<SceneObject> Top, Bottom, Left, Right;
  Ref<Camera> UICamera;

  /// In pixels. What lies on an edge is outside.
  bool Contain(glm::vec2 pos);
  /// Reads where the edges lie.
  void UpdateScreenPoint();

  void Validate() override;

 private:
  bool IsMarked() const;

  glm::vec2 _topRight{0}, _bottomLeft{0};
};
