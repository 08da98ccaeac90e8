#pragma once
#include "engine/object/SceneObject.h"

class Graphic;

/// Flashes over the screen when a missile has hit the player's plane, also while the battle pauses.
class MissileDamageEffect : public Component {
 public:
  Ref<Graphic> Image;  // the one beside it

  /// From the beginning, if it flashes already.
  void Enable();

  void Validate() override;
  void Start() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine Flash();
  void End();
  void SetSpriteEnabled(bool enabled);
  void SetSpriteAlpha(float alpha);
};
