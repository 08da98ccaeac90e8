#pragma once
#include <string>

#include "engine/type/Object.h"

/// The pictures and frames that the player may wear.
class OwnAvatarProfile : public Object {
 public:
  std::string UserAvatar() const;
  void LoadAvatar(const std::string& avatar);
};
