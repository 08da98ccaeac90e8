#include "core/TransformHelper.h"

#include "engine/object/Maths.h"

namespace Tarn {

Ref<SceneObject> TransformHelper::FindChild(const Ref<SceneObject>& parentTF, const std::string& childName) {
  if (auto direct = parentTF->Find(childName)) return direct;
  for (int i = 0; i < parentTF->ChildCount(); i++) {
    if (auto found = FindChild(&parentTF->Child(i), childName)) return found;
  }
  return nullptr;
}

void TransformHelper::LookAtTarget(const Ref<SceneObject>& transform, glm::vec3 direction, float rotationSpeed) {
  if (!transform || Same(direction, glm::vec3(0))) return;
  transform->SetRotation(Lerp(transform->Rotation(), LookRotation(direction), rotationSpeed));
}

std::string TransformHelper::GetHierarchy(const Ref<SceneObject>& transform) {
  if (!transform) return "";
  const auto parent = transform->Parent();
  return parent ? GetHierarchy(parent) + "/" + transform->Name : transform->Name;
}

}  // namespace Tarn
