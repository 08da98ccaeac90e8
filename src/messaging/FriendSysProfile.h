#pragma once
#include "engine/type/Value.h"

/// The player's friends.
class FriendSysProfile : public Object {
 public:
  void LoadProfile(const Dictionary& reply);
};
