#include "engine/object/SceneObject.h"

#include "engine/object/Hooks.h"
#include "engine/object/Maths.h"
#include "engine/object/Scene.h"
#include "engine/object/Tasks.h"
#include "engine/type/Error.h"
#include "engine/type/Type.h"

SceneObject::SceneObject(std::string name) : Name(std::move(name)) {}

Ref<SceneObject> SceneObject::Create(std::string name, const Ref<SceneObject>& parent) {
  auto object = New<SceneObject>(std::move(name));
  object->MoveTo(parent.Get(), parent ? nullptr : Scenes::Active().Get());
  return object;
}

SceneObject::~SceneObject() {
  // Whoever still holds a child or component finds it without an owner.
  for (const auto& child : _children) {
    if (child.Held()) child->_parent = nullptr;
  }
  for (const auto& component : _components) {
    if (component.Held()) component->_owner = nullptr;
  }
}

// ---------------------------------------------------------------- components

void SceneObject::Attach(const Ref<Component>& component) {
  if (Destroyed()) throw NullReference("A component can't be added to \"" + Name + "\": it is destroyed.");
  component->_owner = this;
  _components.push_back(component);
  if (_active) component->Activate();
}

Ref<Component> SceneObject::Add(std::string_view className) {
  const Type* type = FindType(className);
  if (!type) throw ArgumentError("There is no class \"" + std::string(className) + "\", or several have this name.");
  if (!type->Is(TypeOf<Component>()) || !type->Make) {
    throw ArgumentError(std::string(type->Name) + " is no component that can be added to an object.");
  }
  const auto component = type->Make().As<Component>();
  Attach(component);
  return component;
}

Ref<Component> SceneObject::Get(std::string_view className) const {
  const Type* type = FindType(className);
  if (!type) throw ArgumentError("There is no class \"" + std::string(className) + "\", or several have this name.");
  for (const auto& component : _components) {
    if (component && TypeOf(*component).Is(*type)) return component;
  }
  return nullptr;
}

// ---------------------------------------------------------------- activity

void SceneObject::SetActive(bool active) {
  if (_activeSelf == active) return;
  _activeSelf = active;
  UpdateActive();
}

/// Flags first, hooks after: a hook finds the whole tree as it is going to be. Hooks may change the tree and switch
/// objects back; what is no longer as it was is left alone.
void SceneObject::UpdateActive() {
  std::vector<Ref<SceneObject>> changed;
  FlagActive(changed);
  RunActivity(changed);
}

void SceneObject::RunActivity(const std::vector<Ref<SceneObject>>& changed) {
  for (const auto& object : changed) {
    const bool active = object->_active;
    for (size_t i = 0; i < object->_components.size(); i++) {
      const Ref<Component> component = object->_components[i];
      if (object->_active != active) break;
      active ? component->Activate() : component->Deactivate();
    }
  }
}

void SceneObject::Wake(const Ref<Scene>& scene) {
  std::vector<Ref<SceneObject>> changed;
  for (const auto& root : scene->_roots) {
    root->_scene = scene.Get();
    root->FlagActive(changed);
  }
  RunActivity(changed);
}

void SceneObject::FlagActive(std::vector<Ref<SceneObject>>& changed) {
  const bool active = _activeSelf && !_dying && (_parent ? _parent->_active : _scene && _scene->_awake);
  if (active == _active) return;
  _active = active;
  changed.emplace_back(this);
  for (const auto& child : _children) child->FlagActive(changed);
}

// ---------------------------------------------------------------- the tree

std::vector<Ref<SceneObject>>* SceneObject::Siblings() const {
  return _parent ? &_parent->_children : _scene ? &_scene->_roots : nullptr;
}

void SceneObject::MoveTo(SceneObject* parent, Scene* scene) {
  const Ref<SceneObject> kept = this;
  if (auto* siblings = Siblings()) siblings->erase(std::ranges::find(*siblings, kept));
  _parent = parent;
  _scene = scene;
  if (auto* siblings = Siblings()) siblings->push_back(kept);
  PlaceChanged();
  UpdateActive();
}

void SceneObject::SetParent(const Ref<SceneObject>& parent, bool keepWorld) {
  if (parent.Get() == _parent && (_parent || _scene)) return;
  for (const SceneObject* at = parent.Get(); at; at = at->_parent) {
    if (at == this) throw ArgumentError("\"" + Name + "\" can't be put below itself.");
  }
  const Pose before = World();
  MoveTo(parent.Get(), parent ? nullptr : Scenes::Active().Get());
  if (!keepWorld) return;
  const glm::vec3 outer = _parent ? _parent->Scale() : glm::vec3(1);
  const auto divided = [](float a, float b) { return b == 0 ? 0 : a / b; };
  _localScale = {divided(before.scale.x, outer.x), divided(before.scale.y, outer.y), divided(before.scale.z, outer.z)};
  SetPosition(before.position);
  SetRotation(before.rotation);
}

Ref<SceneObject> SceneObject::Find(std::string_view path) const {
  const size_t slash = path.find('/');
  const std::string_view name = path.substr(0, slash);
  for (const auto& child : _children) {
    if (!child || child->Name != name) continue;
    if (slash == path.npos) return child;
    if (auto found = child->Find(path.substr(slash + 1))) return found;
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
  return siblings
             ? static_cast<int>(std::ranges::find(*siblings, Ref(const_cast<SceneObject*>(this))) - siblings->begin())
             : 0;
}

void SceneObject::SetSiblingIndex(int index) {
  auto* siblings = Siblings();
  if (!siblings) return;
  const auto from = siblings->begin() + SiblingIndex();
  const auto to = siblings->begin() + std::clamp(index, 0, static_cast<int>(siblings->size()) - 1);
  if (from < to) {
    std::rotate(from, from + 1, to + 1);
  } else {
    std::rotate(to, from, from + 1);
  }
}

// ---------------------------------------------------------------- place

const SceneObject::Pose& SceneObject::World() const {
  if (_worldKnown) return _world;
  if (_parent) {
    const Pose& outer = _parent->World();
    _world.position = outer.position + outer.rotation * (outer.scale * _localPosition);
    _world.rotation = outer.rotation * _localRotation;
    _world.scale = outer.scale * _localScale;
  } else {
    _world = {_localPosition, _localRotation, _localScale};
  }
  _worldKnown = true;
  return _world;
}

/// Below an object whose world pose is unknown, every pose is: the way down ends there.
void SceneObject::PlaceChanged() {
  if (!_worldKnown) return;
  _worldKnown = false;
  for (const auto& child : _children) child->PlaceChanged();
}

void SceneObject::SetLocalPosition(glm::vec3 position) {
  _localPosition = position;
  PlaceChanged();
}
void SceneObject::SetLocalRotation(const glm::quat& rotation) {
  _localRotation = rotation;
  PlaceChanged();
}
void SceneObject::SetLocalScale(glm::vec3 scale) {
  _localScale = scale;
  PlaceChanged();
}
void SceneObject::SetPosition(glm::vec3 position) {
  SetLocalPosition(_parent ? _parent->PointToLocal(position) : position);
}
void SceneObject::SetRotation(const glm::quat& rotation) {
  SetLocalRotation(_parent ? glm::conjugate(_parent->Rotation()) * rotation : rotation);
}

glm::vec3 SceneObject::LocalEuler() const { return EulerOf(_localRotation); }
void SceneObject::SetLocalEuler(glm::vec3 degrees) { SetLocalRotation(::Euler(degrees)); }
glm::vec3 SceneObject::Euler() const { return EulerOf(Rotation()); }
void SceneObject::SetEuler(glm::vec3 degrees) { SetRotation(::Euler(degrees)); }

glm::vec3 SceneObject::PointToWorld(glm::vec3 local) const {
  const Pose& world = World();
  return world.position + world.rotation * (world.scale * local);
}
glm::vec3 SceneObject::PointToLocal(glm::vec3 point) const {
  const Pose& world = World();
  const glm::vec3 turned = glm::conjugate(world.rotation) * (point - world.position);
  const auto divided = [](float a, float b) { return b == 0 ? 0 : a / b; };
  return {divided(turned.x, world.scale.x), divided(turned.y, world.scale.y), divided(turned.z, world.scale.z)};
}

// ---------------------------------------------------------------- the end

static std::vector<Ref<Object>> dying;   // at the end of this frame
static std::vector<Ref<Object>> buried;  // destroyed; their memory lasts until the end of this frame

void Destroy(const Ref<SceneObject>& object) {
  if (object) dying.push_back(object);
}
void Destroy(const Ref<Component>& component) {
  if (component) dying.push_back(component);
}
void DestroyNow(const Ref<SceneObject>& object) {
  if (object) object->End();
}
void DestroyNow(const Ref<Component>& component) {
  if (component) component->End();
}

void SceneObject::End() {
  if (_dying) return;
  _dying = true;
  const Ref<SceneObject> kept = this;
  UpdateActive();
  EndComponents();
  if (auto* siblings = Siblings()) siblings->erase(std::ranges::find(*siblings, kept));
  _parent = nullptr;
  _scene = nullptr;
  buried.push_back(kept);
}

/// Hooks run while the tree still counts as live.
void SceneObject::EndComponents() {
  _dying = true;
  const auto components = _components;
  const auto children = _children;
  for (const auto& component : components) component->RunOnDestroy();
  for (const auto& child : children) child->EndComponents();
  for (const auto& component : _components) component->MarkDestroyed();
  MarkDestroyed();
}

void Component::RunOnDestroy() {
  if (_dying) return;
  _dying = true;
  Suspend();
  if (_hasTasks || _hasCalls) Tasks::StopAll(*this);
  if (_awake) Hooks::Call(*this, "OnDestroy", &Component::OnDestroy);
}

void Component::End() {
  if (_dying) return;
  const Ref<Component> kept = this;
  RunOnDestroy();
  MarkDestroyed();
  if (_owner) std::erase(_owner->_components, kept);
  _owner = nullptr;
  buried.push_back(kept);
}

void Hooks::DestroyWhatIsDue() {
  for (size_t i = 0; i < dying.size(); i++) {  // hooks may add to the list
    const Ref<Object> object = dying[i];
    if (auto tree = object.As<SceneObject>()) {
      DestroyNow(tree);
    } else {
      DestroyNow(object.As<Component>());
    }
  }
  dying.clear();
}

void Hooks::FreeDestroyed() {
  const auto ended = std::move(buried);  // destructors may destroy more
  buried.clear();
}

void Hooks::BreakRings() {
  const auto clear = [](RefBase& ref, void*) { ref.Clear(); };
  const std::function<void(const Type&, void*)> clearFields = [&](const Type& type, void* object) {
    for (const Field& field : type.Fields) {
      if (field.VisitRefs) field.VisitRefs(object, clear, nullptr);
    }
    for (const Type::Base& base : type.Bases) clearFields(base.Type(), base.Cast(object));
  };
  for (const auto& object : Object::AllDestroyed())
    clearFields(TypeOf(*object.Held()), dynamic_cast<void*>(object.Held()));
}
