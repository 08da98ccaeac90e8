#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Component.h"  // IWYU pragma: export
#include "engine/object/ComponentClass.h"
#include "engine/type/Object.h"

class PlaceKeeper;
class Scene;

/// A thing in a scene: it has a place, children and components, which give it its behaviour. Once it is destroyed, its
/// fields can still be read, and its operations throw NullReference.
class SceneObject : public Object {
 public:
  static constexpr bool HeldByCallbacks = false;

  /// A new object below `parent`, or among the roots of the active scene.
  static Ref<SceneObject> Create(std::string name, const Ref<SceneObject>& parent = nullptr);
  /// Makes an object outside the scenes, for a template or a scene that is being read. It never wakes there. End it
  /// with `DestroyNow`, since references inside a tree keep each other.
  explicit SceneObject(std::string name = "");
  ~SceneObject() override;

  std::string Name;
  std::string Tag;
  int Layer = 0;
  /// Listings of the tree leave it out.
  bool Hidden = false;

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
  /// The same, added to a list that can be used again.
  template <class T>
  void GetAll(std::vector<Ref<T>>& all) const;
  /// From this object upwards.
  template <class T>
  Ref<T> GetInParents() const;
  /// From this object downwards, depth first. All of a template counts as inactive.
  template <class T>
  Ref<T> GetInChildren(bool inactiveToo = false) const;
  template <class T>
  std::vector<Ref<T>> GetAllInChildren(bool inactiveToo = false) const;
  /// Runs `Validate` on the components here and below, parents first. The reader of a template or scene calls it once
  /// all fields are filled.
  void Validate();

  // ---- activity
  /// Switching off runs `OnDisable` on everything below and ends the tasks there, before the call returns.
  void SetActive(bool active);
  bool ActiveSelf() const { return _activeSelf; }
  /// Active with all its ancestors, and part of a scene.
  bool Active() const { return _active; }

  // ---- the tree
  Ref<SceneObject> Parent() const { return _parent; }
  /// Keeps the pose in the world, or else the local one. Without a parent it becomes a root of the active scene.
  void SetParent(const Ref<SceneObject>& parent, bool keepWorld = true);
  /// As they are now: a loop over them may change the tree.
  std::vector<Ref<SceneObject>> Children() const;
  /// For loops that only look.
  int ChildCount() const { return static_cast<int>(_children.size()); }
  SceneObject& Child(int index) const;
  /// Below this object, by exact name or by a path "a/b"; inactive ones too.
  Ref<SceneObject> Find(std::string_view path) const;
  Ref<SceneObject> Root() const;
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  /// None for templates, which lie outside the scenes.
  Ref<Scene> OwnScene() const;

  // ---- place, in the parent's space and in the world
  const glm::vec3& LocalPosition() const { return _local.position; }
  void SetLocalPosition(glm::vec3 position);
  const glm::quat& LocalRotation() const { return _local.rotation; }
  void SetLocalRotation(const glm::quat& rotation);
  glm::vec3 LocalEuler() const;
  void SetLocalEuler(glm::vec3 degrees);
  const glm::vec3& LocalScale() const { return _local.scale; }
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
  /// The component that decides the place; none outside the interface.
  PlaceKeeper* Keeper() const { return _keeper; }

 private:
  friend class Component;
  friend class Scenes;
  friend class TreeCopy;
  friend void DestroyNow(const Ref<SceneObject>& object);
  friend Ref<SceneObject> FindObject(std::string_view path);

  struct Pose {
    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};
  };

  void RequireLive() const {
    if (Destroyed()) ThrowDestroyed();
  }
  [[noreturn]] void ThrowDestroyed() const;

  void Attach(const Ref<Component>& component);
  template <class T>
  static T* Cast(const Ref<Component>& component);
  template <class T>
  static inline std::vector<int> Distances;  // from a component to the T in it, by the number of its class
  template <class T>
  void Collect(std::vector<Ref<T>>& all, bool inactiveToo) const;

  /// Changes the parent or scene. The caller has to update place and activity.
  void Link(SceneObject* parent, Scene* scene);
  int Height() const;
  std::vector<Ref<SceneObject>>* Siblings() const;
  /// Whether this object is the other one, or stands below it.
  bool IsBelow(const SceneObject& other) const;
  static SceneObject* Find(const std::vector<Ref<SceneObject>>& among, std::string_view path, bool inactiveToo);

  /// Called after each change that an object's activity depends on: flags all objects below, then runs their hooks.
  void UpdateActive();
  void FlagActive(std::vector<Component*>& changed);
  static void Settle(const std::vector<Component*>& changed);

  const Pose& World() const;
  void SetWorld(const Pose& pose);
  void PlaceChanged();

  void End();
  void CollectLive(std::vector<Component*>& live) const;
  void Bury();

  Pose _local;
  mutable Pose _world;
  mutable bool _worldKnown = false;  // then the parent's is known, too

  bool _activeSelf = true;
  bool _active = false;
  bool _ending = false;
  PlaceKeeper* _keeper = nullptr;
  SceneObject* _parent = nullptr;
  Scene* _scene = nullptr;  // of a root; none for templates
  std::vector<Ref<SceneObject>> _children;
  std::vector<Ref<Component>> _components;
};

/// A copy of an object with all below it. It has the template's name, active state and public data, references inside
/// the tree point into the copy, and it wakes inside the call. Under a parent the local pose stays. None gives none.
Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, const Ref<SceneObject>& parent = nullptr);
/// With this position and rotation in the world.
Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, glm::vec3 position, const glm::quat& rotation,
                             const Ref<SceneObject>& parent = nullptr);
/// Copies the component's object; gives the same component of the copy.
Ref<Component> Instantiate(const Ref<Component>& source, const Ref<SceneObject>& parent = nullptr);
Ref<Component> Instantiate(const Ref<Component>& source, glm::vec3 position, const glm::quat& rotation,
                           const Ref<SceneObject>& parent = nullptr);
template <class T>
Ref<T> Instantiate(const Ref<T>& source, const Ref<SceneObject>& parent = nullptr);
template <class T>
Ref<T> Instantiate(const Ref<T>& source, glm::vec3 position, const glm::quat& rotation,
                   const Ref<SceneObject>& parent = nullptr);

/// At the end of the frame. Until then the object and all below it stay usable.
void Destroy(const Ref<SceneObject>& object);
void Destroy(const Ref<Component>& component);
/// Destroys inside the call: runs the hooks, and takes the object out of its parent.
void DestroyNow(const Ref<SceneObject>& object);
void DestroyNow(const Ref<Component>& component);

template <class T>
T& SceneObject::Add() {
  Ref<T> component = New<T>();
  Attach(component);
  return *component;
}

/// dynamic_cast searches all bases at each call. Its answer is the same for all components of a class, so it is asked
/// once for each.
template <class T>
inline T* SceneObject::Cast(const Ref<Component>& component) {
  enum { Unknown = 1, None = 2 };  // no T lies at such a distance from its component
  std::vector<int>& distances = Distances<T>;
  Component* const from = component.HeldTarget();
  const auto number = static_cast<size_t>(from->_class->Number);
  if (number >= distances.size()) distances.resize(number + 1, Unknown);
  int& distance = distances[number];
  if (distance == Unknown) {
    auto* const found = dynamic_cast<T*>(from);
    distance = found ? static_cast<int>(reinterpret_cast<char*>(found) - reinterpret_cast<char*>(from)) : None;
  }
  return distance == None ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(from) + distance);
}

template <class T>
Ref<T> SceneObject::Get() const {
  RequireLive();
  for (const auto& component : _components) {
    if (T* found = Cast<T>(component)) return {component.Held(), found};
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
  std::vector<Ref<T>> all;
  GetAll(all);
  return all;
}

template <class T>
void SceneObject::GetAll(std::vector<Ref<T>>& all) const {
  RequireLive();
  for (const auto& component : _components) {
    if (T* found = Cast<T>(component)) all.emplace_back(component.Held(), found);
  }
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
  RequireLive();
  if (!inactiveToo && !_active) return nullptr;
  if (auto found = Get<T>()) return found;
  for (const auto& child : _children) {
    if (auto found = child->GetInChildren<T>(inactiveToo)) return found;
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllInChildren(bool inactiveToo) const {
  RequireLive();
  std::vector<Ref<T>> all;
  Collect(all, inactiveToo);
  return all;
}

template <class T>
void SceneObject::Collect(std::vector<Ref<T>>& all, bool inactiveToo) const {
  if (!inactiveToo && !_active) return;
  GetAll(all);
  for (const auto& child : _children) child->Collect(all, inactiveToo);
}

template <class T>
Ref<T> Component::Get() const {
  return Owner().Get<T>();
}

template <class T>
Ref<T> Instantiate(const Ref<T>& source, const Ref<SceneObject>& parent) {
  return Instantiate(Ref<Component>(source), parent).template As<T>();
}
template <class T>
Ref<T> Instantiate(const Ref<T>& source, glm::vec3 position, const glm::quat& rotation,
                   const Ref<SceneObject>& parent) {
  return Instantiate(Ref<Component>(source), position, rotation, parent).template As<T>();
}
