#include "engine/object/Scene.h"
#include "engine/object/SceneObject.h"
#include "engine/type/Type.h"

/// Copies a tree, then turns the references that point into the old one to the new one.
class TreeCopy {
 public:
  static Ref<SceneObject> Make(const Ref<SceneObject>& source, const Ref<SceneObject>& parent,
                               const std::function<void(SceneObject&)>& place) {
    if (!source) return nullptr;
    TreeCopy copy;
    const Ref<SceneObject> root = copy.CopyObject(*source);
    copy.RedirectReferences();
    if (place) place(*root);
    root->MoveTo(parent.Get(), parent ? nullptr : Scenes::Active().Get());
    return root;
  }

 private:
  Ref<SceneObject> CopyObject(const SceneObject& source) {
    auto object = New<SceneObject>(source.Name);
    object->Tag = source.Tag;
    object->Layer = source.Layer;
    object->_activeSelf = source._activeSelf;
    object->_localPosition = source._localPosition;
    object->_localRotation = source._localRotation;
    object->_localScale = source._localScale;
    _copies[&source] = object.Get();
    for (const auto& component : source._components) CopyComponent(*component, *object);
    for (const auto& child : source._children) {
      const auto copy = CopyObject(*child);
      copy->_parent = object.Get();
      object->_children.push_back(copy);
    }
    return object;
  }

  void CopyComponent(const Component& source, SceneObject& owner) {
    const Type& type = TypeOf(source);
    const auto component = type.Make().As<Component>();
    component->_owner = &owner;
    component->_enabled = source._enabled;
    type.CopyFields(dynamic_cast<const void*>(&source), dynamic_cast<void*>(component.Get()));
    owner._components.push_back(component);
    _copies[&source] = component.Get();
    _components.push_back(component.Get());
  }

  void RedirectReferences() {
    const auto redirect = [this](RefBase& ref) {
      const auto found = _copies.find(ref.Held());
      if (found != _copies.end()) ref.Redirect(found->second);
    };
    for (Component* component : _components) {
      TypeOf(*component).VisitRefs(dynamic_cast<void*>(component), redirect);
    }
  }

  std::unordered_map<const Object*, Object*> _copies;
  std::vector<Component*> _components;
};

Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, const Ref<SceneObject>& parent) {
  return TreeCopy::Make(source, parent, nullptr);
}

Ref<SceneObject> Instantiate(const Ref<SceneObject>& source, glm::vec3 position, const glm::quat& rotation,
                             const Ref<SceneObject>& parent) {
  return TreeCopy::Make(source, parent, [&](SceneObject& root) {
    root.SetLocalPosition(parent ? parent->PointToLocal(position) : position);
    root.SetLocalRotation(parent ? glm::conjugate(parent->Rotation()) * rotation : rotation);
  });
}
