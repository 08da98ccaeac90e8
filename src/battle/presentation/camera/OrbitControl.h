#pragma once
#include <glm/vec3.hpp>

#include "engine/object/SceneObject.h"

struct DragGesture;
class TouchJoyStick;

/// What all cameras have in common that a finger turns around a plane.
class OrbitControl {
 public:
  /// A finger holds the view.
  bool Dragging = false;

  /// Turns `angles` as the finger moves: with a speed of 1, the whole screen is once around. Does nothing in films, nor
  /// for fingers that steer or press buttons meanwhile.
  void Drag(const DragGesture& drag, glm::vec3& angles, glm::vec2 speed);
  /// The way from what is looked at to the camera, cut off before ground and water.
  static glm::vec3 BeforeObstacles(glm::vec3 focus, glm::vec3 way);

 private:
  bool MayTurn(const DragGesture& drag);

  Ref<::TouchJoyStick> TouchJoyStick;
  int _finger = 0;  // that holds the view
};
