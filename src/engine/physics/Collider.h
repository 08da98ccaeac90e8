#pragma once
#include <vector>

#include "engine/object/SceneObject.h"
#include "engine/physics/Solid.h"
#include "engine/type/Marked.h"

class Mesh;

/// A body that others can touch and rays can hit. It turns and scales with its object. Changes count from the next step
/// or ray on. Colliders don't stop each other: a `ContactHandler` is told of touches.
///
/// Layers decide who can meet: "Weapon" and "FightUnit" meet every layer, but units don't meet units. What is on the
/// layer "Weapon" is tested along its whole way, so it may be as fast as it likes.
class Collider : public Component {
 public:
  void OnEnable() override;
  void OnDisable() override;

  /// The enabled colliders of all scenes.
  static const std::vector<Collider*>& All() { return List(); }
  /// Where it is at this moment; none when it has no size, or its place is no number. It is worked out anew only when
  /// it has moved.
  const Solid* Body() const;
  /// The bounds of that body.
  const Solid::Bounds& Around() const { return _around; }

 protected:
  virtual Solid Shape() const = 0;
  void MarkShape();

 private:
  friend class Contacts;
  static std::vector<Collider*>& List();

  size_t _place = 0;           // among all
  int _visit = 0;              // a new number each time that it is enabled; 0 while it isn't
  glm::vec3 _last{0};          // where its object was in the last step, or when it was enabled
  float _left = 0;             // `_now` when it was disabled
  mutable bool _lost = false;  // its place is no number, which has been logged
  /// The body and its bounds, as they were when its object had this pose.
  mutable Solid _body;
  mutable Solid::Bounds _around;
  mutable glm::vec3 _position{NAN}, _scale{0};
  mutable glm::quat _rotation{1, 0, 0, 0};
  /// While contacts are told: when in the step they happened, from 0 to 1.
  static float _now;
};

class BoxCollider : public Collider {
 public:
  Marked<glm::vec3, &BoxCollider::MarkShape> Center{this, glm::vec3(0)}, Size{this, glm::vec3(1)};

 protected:
  Solid Shape() const override;
};

class SphereCollider : public Collider {
 public:
  Marked<glm::vec3, &SphereCollider::MarkShape> Center{this, glm::vec3(0)};
  Marked<float, &SphereCollider::MarkShape> Radius{this, 0.5f};

 protected:
  Solid Shape() const override;
};

/// Ground: the triangles of a mesh, which count from both sides.
class MeshCollider : public Collider {
 public:
  void MarkMesh();

  /// If a template or scene names none, it is all that the renderers here and below show. Setting it sorts the
  /// triangles, once for each mesh: do it while the game loads.
  Marked<Ref<::Mesh>, &MeshCollider::MarkMesh> Mesh{this};

  void Validate() override;

 protected:
  Solid Shape() const override;

 private:
  Ref<TriangleTree> _triangles;
};
