/*
 * Keeps the list of enabled colliders and works out the body of each in world space on demand.
 * `Body()` compares the object's pose with the one last used and calls the subclass's `Shape()`
 * only when they differ or `MarkShape()` has voided the old result. The bounds are renewed along
 * with it, so `Around()` fits the pose only after `Body()` has returned a body.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/TriangleTree.h"
#include "engine/render/Renderer.h"
#include "engine/type/Log.h"

std::vector<Collider*>& Collider::List() {
  static auto& enabled = *new std::vector<Collider*>;
  return enabled;
}

float Collider::_now = 0;

void Collider::OnEnable() {
  static int visits = 0;
  _visit = ++visits;
  _last = Owner().Position();
  _place = List().size();
  List().push_back(this);
}

void Collider::OnDisable() {
  _left = _now;
  _visit = 0;
  // The last collider moves into the gap, so no search is needed, but the order changes: A, B, C
  // without A becomes C, B.
  List().back()->_place = _place;
  List()[_place] = List().back();
  List().pop_back();
}

// NaN equals nothing, so the next comparison in `Body()` must fail.
void Collider::MarkShape() { _position.x = NAN; }

const Solid* Collider::Body() const {
  const SceneObject& at = Owner();
  if (at.Position() == _position && at.Rotation() == _rotation && at.Scale() == _scale) return &_body;
  // Stays NaN on the early returns below: an empty or lost body is tried again at each call.
  _position.x = NAN;
  _body = Shape();
  if (_body.IsEmpty()) return nullptr;
  const bool isLost = !_body.IsFinite();
  if (isLost && !_lost) Log::Error("\"" + at.Name + "\" has left the world: nothing touches it until it is back.");
  _lost = isLost;
  if (isLost) return nullptr;
  _around = _body.Around();
  _position = at.Position();
  _rotation = at.Rotation();
  _scale = at.Scale();
  return &_body;
}

Solid BoxCollider::Shape() const {
  const SceneObject& at = Owner();
  return {Solid::Form::Box, at.PointToWorld(Center), glm::mat3_cast(at.Rotation()),
          glm::abs(at.Scale() * Size.Get()) / 2.0f};
}

Solid SphereCollider::Shape() const {
  const glm::vec3 scale = glm::abs(Owner().Scale());
  // The largest scale counts: radius 0.5 at scale (1, -3, 2) gives 1.5.
  return {.Shape = Solid::Form::Ball,
          .Middle = Owner().PointToWorld(Center),
          .Radius = std::abs(Radius.Get()) * std::max({scale.x, scale.y, scale.z})};
}

// ---------------------------------------------------------------- meshes

Solid MeshCollider::Shape() const {
  const SceneObject& at = Owner();
  return {Solid::Form::Ground, at.Position(), glm::mat3_cast(at.Rotation()), at.Scale(), 0, _triangles.HeldTarget()};
}

void MeshCollider::MarkMesh() {
  _triangles = TriangleTree::Of(Mesh);
  MarkShape();
}

/// All that this object shows, as one mesh in its own space.
static Ref<Mesh> Join(const SceneObject& object) {
  auto joined = New<Mesh>();
  for (const auto& renderer : object.GetAllInChildren<Renderer>(true)) {
    if (!renderer->Mesh) continue;
    // Indices count from 0 in each mesh: behind 24 vertices, index 2 becomes 26.
    const auto first = static_cast<uint32_t>(joined->Vertices.size());
    for (Vertex vertex : renderer->Mesh->Vertices) {
      vertex.Position = object.PointToLocal(renderer->Owner().PointToWorld(vertex.Position));
      joined->Vertices.push_back(vertex);
    }
    for (const uint32_t index : renderer->Mesh->Indices) joined->Indices.push_back(first + index);
  }
  return joined;
}

void MeshCollider::Validate() {
  if (!Mesh.Get()) Mesh = Join(Owner());
}
