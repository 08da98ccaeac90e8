/*
 * Shows bullets that fly from one point to another at a speed from the app's settings. Spawn takes
 * one from the pool, already turned towards the target; Update moves it until it has covered the
 * distance, and Finish gives it back.
 */
#include "battle/units/weapons/FakeBullet.h"

#include "battle/units/weapons/BulletDisplay.h"
#include "config/CfgDataCollection.h"
#include "config/settings/AppCfgData.h"
#include "core/pool/GenericPoolManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"

using Pool = ObjectPooling::GenericPoolManager<FakeBullet>;

void FakeBullet::Validate() { BulletDisplay = Get<::BulletDisplay>(); }

void FakeBullet::Spawn(int weaponId, glm::vec3 initPos, glm::vec3 targetPos) {
  if (Pool::Inst()->ActiveCount() >= CfgDataCollection::Get<AppCfgData>()->FakeBulletCnt) return;
  const auto bullet = Pool::Inst()->CreatePooled(initPos, LookRotation(targetPos - initPos));
  if (bullet) bullet->Init(weaponId, initPos, targetPos);
}

void FakeBullet::Init(int weaponId, glm::vec3 initPos, glm::vec3 targetPos) {
  const glm::vec3 way = targetPos - initPos;
  _initPos = initPos;
  _sqrDis = glm::dot(way, way);
  _speed = static_cast<float>(CfgDataCollection::Get<AppCfgData>()->FakeBulletSpeed);
  if (BulletDisplay) BulletDisplay->BindCannon(weaponId);
  SetEnabled(true);
}

void FakeBullet::Update() {
  Owner().SetPosition(Owner().Position() + Owner().Forward() * (_speed * Clock::Frame()));
  const glm::vec3 way = Owner().Position() - _initPos;
  // Squares are compared, which saves the root: a way of 300 ends at 90000. Passing the target
  // counts as arriving.
  if (glm::dot(way, way) >= _sqrDis) Finish();
}
void FakeBullet::Finish() {
  // A bullet that has already finished isn't returned to the pool again.
  if (!Enabled()) return;
  SetEnabled(false);
  Pool::Inst()->DestroyPooled(this);
}
