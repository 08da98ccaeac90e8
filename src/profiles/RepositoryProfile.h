#pragma once
#include <string>

#include "engine/type/Object.h"

/// What lies in the player's repository.
class RepositoryProfile : public Object {
 public:
  int GetAmount(const std::string& resId) const;
};
