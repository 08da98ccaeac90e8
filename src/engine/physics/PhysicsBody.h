#pragma once
#include "engine/object/SceneObject.h"

/// What a body would weigh and how it would move: logs print it. Nothing moves by it.
class PhysicsBody : public Component {
 public:
  float Mass = 1;
  float Drag = 0;
  float AngularDrag = 0.05f;
  glm::vec3 Velocity{0};
  glm::vec3 AngularVelocity{0};
  glm::vec3 CenterOfMass{0};
  bool UseGravity = true;
  bool IsKinematic = false;
  bool FreezeRotation = false;
  bool DetectCollisions = true;
};
