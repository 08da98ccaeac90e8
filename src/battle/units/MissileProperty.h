#pragma once
#include <cstdint>

#include "engine/type/Object.h"

namespace Tarn {

/// What a missile may lock on to.
enum class TargetType : uint8_t { Both = 0, Ground = 1, Air = 2 };

/// The numbers of one kind of missile on a unit.
class MissileProperty : public Object {
 public:
  int Id = 0;  // of the weapon
  float Damage = 20;
  float ColliderSize = 10;
  float Speed = 500;
  float SpeedUp = 180;
  float LockTime = 0;
  float LockDistance = 2000;
  Tarn::TargetType TargetType = TargetType::Both;
  float LiveTime = 7;
  float MaxRotateAngle = 40;  // off the nose, for targets
  float TraceAbility = 0;
  float X2DamageProbability = 0;
  int Count = 0;  // how many the player owns
  float MissileBurnDamage = 0;
  float ReloadTime = 4;
};

}  // namespace Tarn
