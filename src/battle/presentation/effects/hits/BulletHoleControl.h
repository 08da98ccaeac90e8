#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class Image;

/// Bullet holes that flash up on the screen when the player's plane is hit. Each is shown for a second.
class BulletHoleControl : public Component {
 public:
  std::vector<Ref<Image>> Holes;  // the images below this object

  /// In the first image that is free, if any.
  void ShowBulletHole();
  void SetToInvisiable();
  void SetSpriteEnable(const Ref<Image>& image, bool enabled);
  void SetSpriteAplha(const Ref<Image>& image, float alpha);

  void Validate() override;
  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine ShowHoleReal(int index);

  std::vector<bool> _holeIsShow;
};
