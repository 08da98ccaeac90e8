#pragma once
#include "engine/type/Object.h"

/// The player's boosts.
class PremiumProfile : public Object {
 public:
  void TakeSnapshoot();
};
