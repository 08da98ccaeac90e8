#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class Camera;

/// Opens the interface of a battle, and makes beforehand what would interrupt it later.
class Level4 : public Component {
 public:
  Ref<Camera> UICam;
  Ref<SceneObject> UIParent;
  /// Hides the bare scene until the player flies.
  Ref<SceneObject> Curtain;

  void Awake() override;
  void Start() override;

 private:
  static void FillPools();
  void LoadPlanes();
  Routine LiftCurtain();

  std::vector<Ref<Object>> _caches;  // stays loaded as long as the scene
};
