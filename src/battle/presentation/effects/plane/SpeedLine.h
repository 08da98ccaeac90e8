#pragma once
#include "engine/object/SceneObject.h"

class SpeedLineParams;
class SpriteRenderer;

/// One of the lines that rush past the camera. It flies along its own x axis, again and again while it is active.
class SpeedLine : public Component {
 public:
  float AlphaRadio = 0.8f;
  ::Color Color{1, 1, 1, 1};
  bool IsActive = false;

  void SetParams(const Ref<SpeedLineParams>& params);
  void SetColor(::Color color);
  void BeginMove();

  void Awake() override;
  void Update() override;

 private:
  Ref<SpeedLineParams> _params;
  Ref<SpriteRenderer> _renderer;
  glm::vec3 _euler{0};  // at the start
  float moveTime = 0, currentMoveTime = 0;
};
