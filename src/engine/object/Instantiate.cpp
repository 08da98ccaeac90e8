#include "engine/object/PlaceKeeper.h"
#include "engine/object/Scene.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Type.h"

/// Copies a tree, then turns the references that point into the old one to the new one.
class TreeCopy {
 public:
  explicit TreeCopy(const SceneObject& source) : _root(CopyObject(source)) {
    RefVisitor redirect = [this](RefBase& ref) {
      if (Object* copy = ref.Held() ? CopyOf(*ref.Held()) : nullptr) ref.Redirect(copy);
    };
    redirect.SeesWeak = true;
    for (const auto& [from, to, type] : _copies) {
      if (type) type->VisitRefs(dynamic_cast<void*>(to), redirect);
    }
  }

  /// None for what is not part of the tree.
  Object* CopyOf(const Object& source) const {
    const auto place = static_cast<size_t>(source._copyPlace);
    return place < _copies.size() && _copies[place].from == &source ? _copies[place].to : nullptr;
  }

  /// Puts the copy into its place, where it wakes. The pose is that in the world.
  Ref<SceneObject> Enter(const Ref<SceneObject>& parent, const glm::vec3* position, const glm::quat* rotation) {
    _root->Link(parent.Get(), parent ? nullptr : Scenes::Active().Get());
    if (position) _root->SetPosition(*position);
    if (rotation) _root->SetRotation(*rotation);
    _root->UpdateActive();
    return _root;
  }

 private:
  struct Copy {
    const Object* from;
    Object* to;
    const Type* type;  // of components: scene objects have no references that templates set
  };

  void Note(const Object& from, Object& to, const Type* type) {
    from._copyPlace = static_cast<int>(_copies.size());
    _copies.push_back({&from, &to, type});
  }

  Ref<SceneObject> CopyObject(const SceneObject& source) {
    auto object = New<SceneObject>(source.Name);
    Note(source, *object, nullptr);
    object->Tag = source.Tag;
    object->Layer = source.Layer;
    object->_activeSelf = source._activeSelf;
    object->_local = source._local;
    object->_components.reserve(source._components.size());
    for (const auto& component : source._components) CopyComponent(*component, *object);
    object->_children.reserve(source._children.size());
    for (const auto& child : source._children) {
      object->_children.push_back(CopyObject(*child));
      object->_children.back()->_parent = object.Get();
    }
    return object;
  }

  void CopyComponent(const Component& source, SceneObject& owner) {
    const Type& type = *source._class->Type;
    const Ref<Object> made = type.Make();
    auto* component = static_cast<Component*>(made.Held());
    Note(source, *component, &type);
    component->_owner = &owner;
    component->_class = source._class;
    component->_enabled = source._enabled;
    if (&source == source._owner->_keeper) owner._keeper = static_cast<PlaceKeeper*>(component);
    type.CopyFields(dynamic_cast<const void*>(&source), dynamic_cast<void*>(component));
    owner._components.emplace_back(component);
  }

  std::vector<Copy> _copies;
  Ref<SceneObject> _root;
};

static Ref<SceneObject> Copy(const Ref<SceneObject>& source, const Ref<SceneObject>& parent, const glm::vec3* position,
                             const glm::quat* rotation) {
  return source ? TreeCopy(*source).Enter(parent, position, rotation) : nullptr;
}
static Ref<Component> Copy(const Ref<Component>& source, const Ref<SceneObject>& parent, const glm::vec3* position,
                           const glm::quat* rotation) {
  if (!source) return nullptr;
  TreeCopy copy(source->Owner());
  const Ref<Component> same = static_cast<Component*>(copy.CopyOf(*source));
  copy.Enter(parent, position, rotation);
  return same;
}

Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, const Ref<SceneObject>& parent) {
  return Copy(source, parent, nullptr, nullptr);
}
Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, glm::vec3 position, const glm::quat& rotation,
                             const Ref<SceneObject>& parent) {
  return Copy(source, parent, &position, &rotation);
}
Ref<Component> Instantiate(const Ref<Component>& source, const Ref<SceneObject>& parent) {
  return Copy(source, parent, nullptr, nullptr);
}
Ref<Component> Instantiate(const Ref<Component>& source, glm::vec3 position, const glm::quat& rotation,
                           const Ref<SceneObject>& parent) {
  return Copy(source, parent, &position, &rotation);
}
