#pragma once
#include <vector>

#include "engine/object/SceneObject.h"

class Sprite;
class SpriteRenderer;

/// What is seen of a bullet: a head and two sides, each cannon with its own pictures.
class BulletDisplay : public Component {
 public:
  // Any of them may be missing.
  Ref<SpriteRenderer> headRenderer, bulletRenderer1, bulletRenderer2;
  std::vector<Ref<Sprite>> ringsSprite, bulletSprite;

  void BindCannon(int weaponId);
  Ref<Sprite> GetCannonSprite(int weaponId) const;
  Ref<Sprite> GetRingSprite(int weaponId) const;
};
