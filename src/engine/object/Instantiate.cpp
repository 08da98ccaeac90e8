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
    CopyFields(type, dynamic_cast<const void*>(&source), dynamic_cast<void*>(component.Get()));
    owner._components.push_back(component);
    _copies[&source] = component.Get();
    _components.push_back(component.Get());
  }

  static void CopyFields(const Type& type, const void* from, void* to) {
    for (const Type::Base& base : type.Bases) {
      CopyFields(base.Type(), base.Cast(const_cast<void*>(from)), base.Cast(to));
    }
    for (const Field& field : type.Fields) {
      if (field.Copy) field.Copy(from, to);
    }
  }

  void RedirectReferences() {
    const auto redirect = [](RefBase& ref, void* self) {
      const auto& copies = static_cast<TreeCopy*>(self)->_copies;
      const auto found = copies.find(ref.Held());
      if (found != copies.end()) ref.Redirect(found->second);
    };
    for (Component* component : _components) VisitRefs(TypeOf(*component), dynamic_cast<void*>(component), redirect);
  }

  void VisitRefs(const Type& type, void* object, void (*visit)(RefBase&, void*)) {
    for (const Type::Base& base : type.Bases) VisitRefs(base.Type(), base.Cast(object), visit);
    for (const Field& field : type.Fields) {
      if (field.VisitRefs && field.Public) field.VisitRefs(object, visit, this);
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
