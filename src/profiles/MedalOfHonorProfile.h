#pragma once
#include "engine/type/Object.h"

/// The event about medals of honour.
class MedalOfHonorProfile : public Object {
 public:
  bool IsOutOfDate() const;
};
