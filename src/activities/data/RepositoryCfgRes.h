#pragma once
#include <string>

#include "engine/type/Object.h"

/// An item that can lie in the player's repository.
class RepositoryCfgRes : public Object {
 public:
  std::string id;
  int effectDuration = 0;  // in seconds; 0 without an effect
};
