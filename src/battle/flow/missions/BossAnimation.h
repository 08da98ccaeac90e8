#pragma once
#include "engine/object/SceneObject.h"

class ClipPlayer;

/// Lets a boss fly into the picture. Meanwhile the battle waits, and the film camera shows him. The component is
/// enabled until he has arrived, or is gone.
class BossAnimation : public Component {
 public:
  void Awake() override;
  void Update() override;
  void OnDisable() override;

 private:
  Ref<ClipPlayer> anim;
  Ref<SceneObject> modelTF;
};
