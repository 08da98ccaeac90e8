#pragma once
#include "engine/object/SceneObject.h"

class Mesh;

/// A body that others can touch and rays can hit. It turns and scales with its object, and its size and switch count
/// from the next question on. All colliders let through what they touch: whoever wants to know is a `ContactHandler`.
///
/// Layers decide who can meet: "Weapon" and "FightUnit" meet every layer, but units don't meet units. What is on the
/// layer "Weapon" is tested along its whole way, so it may be as fast as it likes.
class Collider : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;
};

class BoxCollider : public Collider {
 public:
  glm::vec3 Center{0};
  glm::vec3 Size{1};
};

class SphereCollider : public Collider {
 public:
  glm::vec3 Center{0};
  float Radius = 0.5f;
};

/// Ground: the triangles of a mesh, which count from both sides.
class MeshCollider : public Collider {
 public:
  /// None in a template or scene takes all that the renderers here and below show.
  Ref<::Mesh> Mesh;

  void Validate() override;
};
