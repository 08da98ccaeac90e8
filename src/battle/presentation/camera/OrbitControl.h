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
  /// From the camera to what it looks at.
  float Distance = 0;

  /// Turns `angles` as the finger moves: with a speed of 1, the whole screen is once around. Does nothing in films, nor
  /// for fingers that steer or press buttons meanwhile.
  void Drag(const DragGesture& drag, glm::vec3& angles, glm::vec2 speed);
  /// Brings the camera nearer at once, but back gently. Else it would leap behind each hill that passes.
  void GoTo(float distance);
  /// Where the camera stands that looks at `focus` this way. Ground and water that lie between bring it nearer.
  glm::vec3 Place(glm::vec3 focus, const glm::quat& view);
  /// The way from what is looked at to the camera, cut off before ground and water.
  static glm::vec3 BeforeObstacles(glm::vec3 focus, glm::vec3 way);

 private:
  bool MayTurn(const DragGesture& drag);

  Ref<::TouchJoyStick> TouchJoyStick;
  int _finger = 0;  // that holds the view
};
