#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class Camera;

/// Draws guide lines over the picture of its object's camera, for people who place the interface.
class ScreenRuler : public Component {
 public:
  /// The size in which the lines are given, from the bottom left.
  float UIWidth = 1920, UIHeight = 1080;
  std::vector<float> HorizontalLines, VerticalLines;
  Color HorizontalColor{0, 1, 0, 1}, VerticalColor{1, 0, 0, 1};
  /// Through the middle, in white.
  bool ShowCross = false;

  void Awake() override;

 private:
  void Draw();

  Ref<Camera> _camera;
};
