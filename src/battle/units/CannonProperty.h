#pragma once
#include "engine/type/Object.h"

namespace Tarn {

/// The numbers of a unit's cannon.
class CannonProperty : public Object {
 public:
  int Id = 0;  // of the weapon
  float Damage = 2;
  float Distance = 1000;
  float ColliderSize = 10;
  float Speed = 500;
  float CannonPierceDamage = 0;
  int Count = 0;              // how many the player owns
  float HotTime = 5;          // it fires so long before it is too hot
  float ColdTime = 5;         // and then pauses
  float SparkInterval = .1f;  // between two bullets
};

}  // namespace Tarn
