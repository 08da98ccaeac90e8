#pragma once
#include "engine/type/Object.h"

/// How well the player behaves towards others.
class ReputationProfile : public Object {
 public:
  bool CanBattle() const;
};
