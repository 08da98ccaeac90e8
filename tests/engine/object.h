#pragma once
#include "engine/object/SceneObject.h"

/// Notes what happens to it.
class Diary : public Component {
 public:
  static std::vector<std::string> Entries;
  std::string Name;
  Ref<SceneObject> Friend;

  void Awake() override;
  void OnEnable() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;
  void OnDestroy() override;
};
