#include "engine/object/SceneObject.h"

#include "engine/object/Destruction.h"
#include "engine/object/Hooks.h"
#include "engine/object/Maths.h"
#include "engine/object/PlaceKeeper.h"
#include "engine/object/Scene.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

SceneObject::SceneObject(std::string name) : Name(std::move(name)) {}

Ref<SceneObject> SceneObject::Create(std::string name, const Ref<SceneObject>& parent) {
  auto object = New<SceneObject>(std::move(name));
  object->Link(parent.Get(), parent ? nullptr : Scenes::Active().Get());
  object->UpdateActive();
  return object;
}

SceneObject::~SceneObject() {
  // Of a template: its parts may still be held by others, and then know neither parent nor object.
  for (const auto& child : _children) child->_parent = nullptr;
  for (const auto& component : _components) component->_owner = nullptr;
}

void SceneObject::ThrowDestroyed() const {
  throw NullReference("The object \"" + Name + "\" was used that is destroyed.");
}

// ---------------------------------------------------------------- components

void SceneObject::Attach(const Ref<Component>& component) {
  RequireLive();
  component->_class = &ComponentClass::Of(*component);
  component->_owner = this;
  _components.push_back(component);
  if (auto* keeper = Cast<PlaceKeeper>(component)) {
    _keeper = keeper;
    keeper->OnTreeChange();
  }
  component->Settle();
}

Ref<Component> SceneObject::Add(std::string_view className) {
  const Type& type = NeedType(className);
  if (!type.Is(TypeOf<Component>()) || !type.Make) {
    throw ArgumentError(std::string(type.Name) + " is no component that can be added to an object.");
  }
  const auto component = type.Make().As<Component>();
  Attach(component);
  return component;
}

Ref<Component> SceneObject::Get(std::string_view className) const {
  RequireLive();
  const Type& type = NeedType(className);
  for (const auto& component : _components) {
    if (component->_class->Type->Is(type)) return component;
  }
  return nullptr;
}

void SceneObject::Validate() {
  for (const auto& component : GetAll<Component>()) Hooks::Call(*component, "Validate", &Component::Validate);
  for (const auto& child : Children()) child->Validate();
}

// ---------------------------------------------------------------- activity

void SceneObject::SetActive(bool active) {
  RequireLive();
  _activeSelf = active;
  UpdateActive();
}

void SceneObject::UpdateActive() {
  // Pools switch objects all the time, so the list's memory is kept. Hooks may call this again meanwhile.
  static std::vector<Component*> spare;
  std::vector<Component*> changed = std::exchange(spare, {});
  FlagActive(changed);
  Settle(changed);
  changed.clear();
  spare = std::move(changed);
}

/// Flags come first, hooks after: a hook finds the whole tree as it is going to be.
void SceneObject::FlagActive(std::vector<Component*>& changed) {
  const bool active = _activeSelf && !_ending && (_parent ? _parent->_active : _scene && _scene->_open);
  if (active == _active) return;
  _active = active;
  for (const auto& component : _components) changed.push_back(component.HeldTarget());
  for (const auto& child : _children) child->FlagActive(changed);
}

/// Hooks may switch objects back, move or destroy them: each component acts on its state at the moment when its turn
/// comes. Components that are added meanwhile have woken inside that call.
void SceneObject::Settle(const std::vector<Component*>& changed) {
  for (Component* component : changed) component->Settle();
}

// ---------------------------------------------------------------- the tree

std::vector<Ref<SceneObject>>* SceneObject::Siblings() const {
  return _parent ? &_parent->_children : _scene ? &_scene->_roots : nullptr;
}

/// How many levels lie below it.
int SceneObject::Height() const {
  int height = 0;
  for (const auto& child : _children) height = std::max(height, child->Height() + 1);
  return height;
}

void SceneObject::Link(SceneObject* parent, Scene* scene) {
  constexpr int kDeepest = 500;  // whatever walks over a tree takes some of the stack for each level
  int depth = parent ? Height() : 0;
  for (const SceneObject* above = parent; above; above = above->_parent) depth++;
  if (depth > kDeepest) throw ArgumentError("\"" + Name + "\" would lie too deep in the tree.");
  const Ref<SceneObject> kept = this;
  if (_keeper) _keeper->OnTreeChange();
  if (auto* siblings = Siblings()) siblings->erase(siblings->begin() + SiblingIndex());
  _parent = parent;
  _scene = scene;
  if (auto* siblings = Siblings()) siblings->push_back(kept);
  PlaceChanged();
  if (_keeper) _keeper->OnTreeChange();
}

void SceneObject::SetParent(const Ref<SceneObject>& parent, bool keepWorld) {
  RequireLive();
  if (parent.Get() == _parent && (_parent || _scene)) return;
  if (parent && parent->IsBelow(*this)) throw ArgumentError("\"" + Name + "\" can't be put below itself.");
  if (parent && OwnScene() && !parent->OwnScene()) {
    throw ArgumentError("\"" + Name + "\" can't be put below \"" + parent->Name + "\", which belongs to a template.");
  }
  const Pose world = World();
  Link(parent.Get(), parent ? nullptr : Scenes::Active().Get());
  if (keepWorld) SetWorld(world);
  UpdateActive();
}

std::vector<Ref<SceneObject>> SceneObject::Children() const {
  RequireLive();
  return _children;
}

SceneObject& SceneObject::Child(int index) const {
  RequireLive();
  if (index < 0 || index >= ChildCount()) {
    throw IndexError("\"" + Name + "\" has " + std::to_string(ChildCount()) + " children, but child " +
                     std::to_string(index) + " was asked for.");
  }
  return *_children[index];
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
  RequireLive();
  return Find(_children, path, true);
}

/// Names may contain a "/" themselves.
SceneObject* SceneObject::Find(const std::vector<Ref<SceneObject>>& among, std::string_view path, bool inactiveToo) {
  for (const auto& object : among) {
    if (!path.starts_with(object->Name) || !(inactiveToo || object->_active)) continue;
    const std::string_view rest = path.substr(object->Name.size());
    if (rest.empty()) return object.HeldTarget();
    if (rest.front() != '/') continue;
    if (auto* found = Find(object->_children, rest.substr(1), inactiveToo)) return found;
  }
  return nullptr;
}

Ref<SceneObject> FindObject(std::string_view path) {
  for (const auto& scene : Scenes::All()) {
    if (auto* found = SceneObject::Find(scene->_roots, path, false)) return found;
  }
  return nullptr;
}

Ref<SceneObject> SceneObject::Root() const {
  const SceneObject* at = this;
  while (at->_parent) at = at->_parent;
  return const_cast<SceneObject*>(at);
}

Ref<Scene> SceneObject::OwnScene() const { return Root()->_scene; }

int SceneObject::SiblingIndex() const {
  const auto* siblings = Siblings();
  if (!siblings) return 0;
  // From the end, where objects lie that come and go quickly.
  const auto behind =
      std::find_if(siblings->rbegin(), siblings->rend(), [&](const auto& o) { return o.Held() == this; });
  return static_cast<int>(siblings->rend() - behind) - 1;
}

void SceneObject::SetSiblingIndex(int index) {
  RequireLive();
  auto* siblings = Siblings();
  if (!siblings) return;
  const auto from = siblings->begin() + SiblingIndex();
  const auto to = siblings->begin() + std::clamp(index, 0, static_cast<int>(siblings->size()) - 1);
  if (from == to) return;
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
  if (_keeper) _keeper->OnTreeChange();
}

// ---------------------------------------------------------------- place

const SceneObject::Pose& SceneObject::World() const {
  if (_worldKnown) return _world;
  RequireLive();
  _world = _local;
  if (_parent) {
    const Pose& outer = _parent->World();
    _world.position = outer.position + outer.rotation * (outer.scale * _local.position);
    _world.rotation = outer.rotation * _local.rotation;
    _world.scale = outer.scale * _local.scale;
  }
  _worldKnown = true;
  return _world;
}

/// Below an object whose world pose is unknown, all poses are unknown already: no need to go further down.
void SceneObject::PlaceChanged() {
  if (!_worldKnown) return;
  _worldKnown = false;
  for (const auto& child : _children) child->PlaceChanged();
}

static glm::vec3 Divided(glm::vec3 a, glm::vec3 b) {
  const auto divided = [](float x, float y) { return y == 0 ? 0 : x / y; };
  return {divided(a.x, b.x), divided(a.y, b.y), divided(a.z, b.z)};
}

/// Turning an object again and again would stretch it, since each product is rounded.
static glm::quat Unit(const glm::quat& rotation) {
  const float length = glm::length(rotation);
  if (std::abs(length - 1) < 1e-6f) return rotation;
  return length > 0 ? rotation / length : glm::quat(1, 0, 0, 0);
}

void SceneObject::SetLocalPosition(glm::vec3 position) {
  RequireLive();
  _local.position = position;
  PlaceChanged();
  if (_keeper) _keeper->OnPlaceWritten();
}
void SceneObject::SetLocalRotation(const glm::quat& rotation) {
  RequireLive();
  _local.rotation = Unit(rotation);
  PlaceChanged();
}
void SceneObject::SetLocalScale(glm::vec3 scale) {
  RequireLive();
  _local.scale = scale;
  PlaceChanged();
}

void SceneObject::SetPosition(glm::vec3 position) {
  SetLocalPosition(_parent ? _parent->PointToLocal(position) : position);
}
void SceneObject::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(_parent ? glm::conjugate(_parent->Rotation()) * rotation : rotation);
}
void SceneObject::SetWorld(const Pose& pose) {
  SetLocalScale(_parent ? Divided(pose.scale, _parent->Scale()) : pose.scale);
  SetPosition(pose.position);
  SetRotation(pose.rotation);
}

glm::vec3 SceneObject::LocalEuler() const { return EulerOf(_local.rotation); }
void SceneObject::SetLocalEuler(glm::vec3 degrees) { SetLocalRotation(::Euler(degrees)); }
glm::vec3 SceneObject::Euler() const { return EulerOf(Rotation()); }
void SceneObject::SetEuler(glm::vec3 degrees) { SetRotation(::Euler(degrees)); }

glm::vec3 SceneObject::PointToWorld(glm::vec3 local) const {
  const Pose& world = World();
  return world.position + world.rotation * (world.scale * local);
}
glm::vec3 SceneObject::PointToLocal(glm::vec3 point) const {
  const Pose& world = World();
  return Divided(glm::conjugate(world.rotation) * (point - world.position), world.scale);
}

// ---------------------------------------------------------------- the end

void SceneObject::End() {
  if (_ending) return;
  _ending = true;
  UpdateActive();

  // Hooks may take objects out of this tree or put some in: repeated until all components in it have had their hooks.
  std::vector<Component*> finished;
  for (std::vector<Component*> live; CollectLive(live), !live.empty(); live.clear()) {
    for (Component* component : live) {
      if (!component->_owner || !component->_owner->IsBelow(*this)) continue;
      component->Finish();
      finished.push_back(component);
    }
  }
  for (Component* component : finished) component->Bury();

  if (Destroyed()) return;  // a hook destroyed a parent, and this with it
  const Ref<SceneObject> kept = this;
  Link(nullptr, nullptr);
  Bury();
}

void SceneObject::CollectLive(std::vector<Component*>& live) const {
  for (const auto& component : _components) {
    if (component->_life != Component::Life::Ending) live.push_back(component.HeldTarget());
  }
  for (const auto& child : _children) child->CollectLive(live);
}

bool SceneObject::IsBelow(const SceneObject& other) const {
  return this == &other || (_parent && _parent->IsBelow(other));
}

/// Cuts all links, so that a reference to a part of the tree keeps only that part in memory.
void SceneObject::Bury() {
  MarkDestroyed();
  _worldKnown = false;
  while (!_components.empty()) _components.back()->Bury();  // those whose hook is running
  for (const auto& child : std::exchange(_children, {})) {
    child->_parent = nullptr;
    child->Bury();
  }
  Destruction::Bury(this);
}
