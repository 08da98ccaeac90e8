#pragma once
#include "engine/object/SceneObject.h"

namespace Tarn {

/// Finds scene objects, and turns them.
class TransformHelper {
 public:
  /// A child of this name or path at any depth; direct children come first. None when there is none.
  static Ref<SceneObject> FindChild(const Ref<SceneObject>& parentTF, const std::string& childName);
  /// Turns towards a direction by a part of the way, from 0 to 1. A zero direction changes nothing.
  static void LookAtTarget(const Ref<SceneObject>& transform, glm::vec3 direction, float rotationSpeed);
  /// "Canvas/UIParent/MainPage"; empty for none.
  static std::string GetHierarchy(const Ref<SceneObject>& transform);
};

}  // namespace Tarn
