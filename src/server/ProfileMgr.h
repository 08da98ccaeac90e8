#pragma once
#include "engine/type/Object.h"

class PlaneProfile;

/// The profiles of the player. Each is made when it is first asked for.
class ProfileMgr {
 public:
  static Ref<::PlaneProfile> PlaneProfile();
};
