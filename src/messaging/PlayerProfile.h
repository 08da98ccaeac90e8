#pragma once
#include "engine/type/Value.h"

/// What everybody may know of another player.
class PlayerProfile : public Object {
 public:
  explicit PlayerProfile(const Dictionary& data);

  int id = 0;
};
