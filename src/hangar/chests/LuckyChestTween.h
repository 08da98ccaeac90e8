#pragma once
#include "engine/object/SceneObject.h"
#include "engine/tween/Tween.h"

class ParticleSystem;

/// Lets a lucky chest fall and open.
class LuckyChestTween : public Component {
 public:
  Ref<SceneObject> Top;  // the lid
  Ref<ParticleSystem> Dust;
  Ref<SceneObject> Rays;

  Sequence fallSequence, openSequence;

  void PlayFall();
  void PlayOpen();
  /// Closes the chest, and puts it back where it waits.
  void RewindAll();

  // ---- what moves
  void UpdateLocalPos(glm::vec3 position);
  void UpdateLocalEuler(glm::vec3 angles);
  void UpdateTopLocalEuler(glm::vec3 angles);
  void UpdateRayScale(glm::vec3 scale);

 private:
  void Land();
  void Close();
};
