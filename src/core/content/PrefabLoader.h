#pragma once
#include <glm/vec2.hpp>
#include <string>

#include "engine/object/SceneObject.h"

/// Puts a copy of a template below its own object.
class PrefabLoader : public Component {
 public:
  Ref<SceneObject> Prefab;
  std::string PrefabPath;  // of an interface template, when there is no `Prefab`
  bool LoadOnAwake = true;

  int SiblingIndex = 0;
  bool ResetPos = false;
  glm::vec3 Position{0};  // only with `ResetPos`
  glm::quat Rotation{1, 0, 0, 0};
  glm::vec3 Scale{1};
  glm::vec2 SizeDelta{0};  // zero keeps the template's

  /// The copy.
  Ref<SceneObject> Go;

  /// Makes the copy, if it wasn't made before.
  void LoadPrefab();
  void Awake() override;
};
