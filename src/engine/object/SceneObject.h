#pragma once
#include <algorithm>
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/type/Object.h"

class Component;
class Scene;

/// A thing in a scene: it has a place, children and components, which give it its behaviour.
class SceneObject : public Object {
 public:
  static constexpr bool HeldByCallbacks = false;

  /// A new object below `parent`, or among the roots of the active scene.
  static Ref<SceneObject> Create(std::string name, const Ref<SceneObject>& parent = nullptr);
  /// Outside the scenes: a template, which never wakes.
  explicit SceneObject(std::string name = "");
  ~SceneObject() override;

  std::string Name;
  std::string Tag;
  int Layer = 0;

  // ---- components
  /// On an active object `Awake` and `OnEnable` run inside the call.
  template <class T>
  T& Add();
  Ref<Component> Add(std::string_view className);
  /// The first one of this class, a derived class or an interface.
  template <class T>
  Ref<T> Get() const;
  Ref<Component> Get(std::string_view className) const;
  template <class T>
  std::vector<Ref<T>> GetAll() const;
  /// From this object upwards.
  template <class T>
  Ref<T> GetInParents() const;
  /// From this object downwards, depth first.
  template <class T>
  Ref<T> GetInChildren(bool inactiveToo = false) const;
  template <class T>
  std::vector<Ref<T>> GetAllInChildren(bool inactiveToo = false) const;
  const std::vector<Ref<Component>>& Components() const { return _components; }

  // ---- activity
  /// Switching off runs `OnDisable` on everything below and ends the tasks there, before the call returns.
  void SetActive(bool active);
  bool ActiveSelf() const { return _activeSelf; }
  /// Active with all its ancestors, and part of a scene.
  bool Active() const { return _active; }

  // ---- the tree
  Ref<SceneObject> Parent() const { return _parent; }
  /// The pose in the world stays, or else the local one. No parent: a root of the active scene.
  void SetParent(const Ref<SceneObject>& parent, bool keepWorld = true);
  const std::vector<Ref<SceneObject>>& Children() const { return _children; }
  /// Below this object, by exact name or by a path "a/b"; inactive ones too.
  Ref<SceneObject> Find(std::string_view path) const;
  Ref<SceneObject> Root() const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  /// None for templates, which lie outside the scenes.
  Ref<Scene> OwnScene() const;

  // ---- place, in the parent's space and in the world
  const glm::vec3& LocalPosition() const { return _localPosition; }
  void SetLocalPosition(glm::vec3 position);
  const glm::quat& LocalRotation() const { return _localRotation; }
  void SetLocalRotation(const glm::quat& rotation);
  glm::vec3 LocalEuler() const;
  void SetLocalEuler(glm::vec3 degrees);
  const glm::vec3& LocalScale() const { return _localScale; }
  void SetLocalScale(glm::vec3 scale);

  const glm::vec3& Position() const { return World().position; }
  void SetPosition(glm::vec3 position);
  const glm::quat& Rotation() const { return World().rotation; }
  void SetRotation(const glm::quat& rotation);
  glm::vec3 Euler() const;
  void SetEuler(glm::vec3 degrees);
  /// The product of the scales from the root, axis by axis.
  const glm::vec3& Scale() const { return World().scale; }

  glm::vec3 Forward() const { return Rotation() * glm::vec3(0, 0, 1); }
  glm::vec3 Right() const { return Rotation() * glm::vec3(1, 0, 0); }
  glm::vec3 Up() const { return Rotation() * glm::vec3(0, 1, 0); }
  /// Between local and world space: points with place and scale, directions by rotation alone.
  glm::vec3 PointToWorld(glm::vec3 local) const;
  glm::vec3 PointToLocal(glm::vec3 world) const;
  glm::vec3 DirectionToWorld(glm::vec3 local) const { return Rotation() * local; }
  glm::vec3 DirectionToLocal(glm::vec3 world) const { return glm::conjugate(Rotation()) * world; }

 private:
  friend class Component;
  friend class SceneKeeper;
  friend class Scenes;
  friend class TreeCopy;
  friend void DestroyNow(const Ref<SceneObject>& object);

  struct Pose {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
  };

  const Pose& World() const;
  void PlaceChanged();
  void Attach(const Ref<Component>& component);
  /// Brings `_active` of this object and all below up to date, waking or disabling what follows from it.
  void UpdateActive();
  void FlagActive(std::vector<Ref<SceneObject>>& changed);
  static void RunActivity(const std::vector<Ref<SceneObject>>& changed);
  /// Makes the roots of a new scene its own and wakes them.
  static void Wake(const Ref<Scene>& scene);
  std::vector<Ref<SceneObject>>* Siblings() const;
  void MoveTo(SceneObject* parent, Scene* scene);
  void End();
  void EndComponents();

  glm::vec3 _localPosition{0};
  glm::quat _localRotation{1, 0, 0, 0};
  glm::vec3 _localScale{1};
  mutable Pose _world;
  mutable bool _worldKnown = false;

  bool _activeSelf = true;
  bool _active = false;
  bool _dying = false;
  SceneObject* _parent = nullptr;
  Scene* _scene = nullptr;  // of a root; none for templates
  std::vector<Ref<SceneObject>> _children;
  std::vector<Ref<Component>> _components;
};

/// A copy of an object with all below it, or of a component's object (then the same component of the copy). It has the
/// template's name, active state and public data, references inside the tree point into the copy, and it wakes inside
/// the call. Under a parent the local pose stays. None gives none.
Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, const Ref<SceneObject>& parent = nullptr);
Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, glm::vec3 position, const glm::quat& rotation,
                             const Ref<SceneObject>& parent = nullptr);
template <class T>
Ref<T> Instantiate(const Ref<T>& source, const Ref<SceneObject>& parent = nullptr);

/// At the end of the frame. Until then the object and all below it stay usable.
void Destroy(const Ref<SceneObject>& object);
void Destroy(const Ref<Component>& component);
/// Runs the hooks and leaves the parent inside the call.
void DestroyNow(const Ref<SceneObject>& object);
void DestroyNow(const Ref<Component>& component);

#include "engine/object/Component.h"  // IWYU pragma: export

template <class T>
T& SceneObject::Add() {
  Ref<T> component = New<T>();
  Attach(component);
  return *component;
}

template <class T>
Ref<T> SceneObject::Get() const {
  for (const auto& component : _components) {
    if (auto* found = dynamic_cast<T*>(component.Get())) return found;
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
  std::vector<Ref<T>> all;
  for (const auto& component : _components) {
    if (auto* found = dynamic_cast<T*>(component.Get())) all.emplace_back(found);
  }
  return all;
}

template <class T>
Ref<T> SceneObject::GetInParents() const {
  for (const SceneObject* at = this; at; at = at->_parent) {
    if (auto found = at->Get<T>()) return found;
  }
  return nullptr;
}

template <class T>
Ref<T> SceneObject::GetInChildren(bool inactiveToo) const {
  if (!inactiveToo && !_active) return nullptr;
  if (auto found = Get<T>()) return found;
  for (const auto& child : _children) {
    if (auto found = child->GetInChildren<T>(inactiveToo)) return found;
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllInChildren(bool inactiveToo) const {
  if (!inactiveToo && !_active) return {};
  std::vector<Ref<T>> all = GetAll<T>();
  for (const auto& child : _children) {
    for (auto& found : child->GetAllInChildren<T>(inactiveToo)) all.push_back(std::move(found));
  }
  return all;
}

template <class T>
Ref<T> Instantiate(const Ref<T>& source, const Ref<SceneObject>& parent) {
  if (!source) return nullptr;
  const auto& components = source->Owner().Components();
  const auto place = std::ranges::find(components, Ref<Component>(source)) - components.begin();
  return Instantiate(Ref<SceneObject>(&source->Owner()), parent)->Components()[place].template As<T>();
}
