#include "battle/units/weapons/BulletMove.h"

void BulletMove::InitBullet(const Ref<UnitManager>&, const Ref<Tarn::CannonProperty>&, int, bool) {
  NotBuilt("BulletMove.InitBullet");
}
