#pragma once
#include "engine/object/SceneObject.h"

class Camera;

/// Moves a background away from its camera until it just fills the view.
class BackgroundPosition : public Component {
 public:
  /// In world units.
  glm::vec2 backgroundSize{0};
  Ref<Camera> camera3d;

  void RepositionBackground();
  void Start() override;
};
