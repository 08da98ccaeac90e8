#pragma once
#include "engine/object/SceneObject.h"

class ClipPlayer;

/// A boss flies into the picture. Meanwhile the battle waits for him, and he is seen by the camera of films. It is on
/// until he has arrived, or is gone.
class BossAnimation : public Component {
 public:
  void Awake() override;
  void Update() override;
  void OnDisable() override;

 private:
  Ref<ClipPlayer> anim;
  Ref<SceneObject> modelTF;
};
