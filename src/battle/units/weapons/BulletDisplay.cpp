/*
 * Gives the parts of a bullet the pictures of its cannon's class, falling back to the first
 * picture when a class has none of its own.
 */
#include "battle/units/weapons/BulletDisplay.h"

#include "engine/render/Sprite.h"
#include "engine/render/effects/SpriteRenderer.h"

namespace {

/// Cannons of one class share their pictures.
Ref<Sprite> Choose(const std::vector<Ref<Sprite>>& sprites, int weaponId) {
  if (sprites.empty()) return nullptr;
  // Whole-number division pairs the ids: 21 gives 0, 22 and 23 give 1, 24 and 25 give 2. Ids
  // outside 21 to 25 use 0.
  const size_t index = weaponId >= 21 && weaponId <= 25 ? (weaponId - 20) / 2 : 0;
  return index < sprites.size() ? sprites[index] : sprites.front();
}

}  // namespace

void BulletDisplay::BindCannon(int weaponId) {
  if (bulletRenderer1) bulletRenderer1->Sprite = GetCannonSprite(weaponId);
  if (bulletRenderer2) bulletRenderer2->Sprite = GetCannonSprite(weaponId);
  if (headRenderer) headRenderer->Sprite = GetRingSprite(weaponId);
}
Ref<Sprite> BulletDisplay::GetCannonSprite(int weaponId) const { return Choose(bulletSprite, weaponId); }
Ref<Sprite> BulletDisplay::GetRingSprite(int weaponId) const { return Choose(ringsSprite, weaponId); }
