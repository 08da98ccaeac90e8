#include "server/ProfileMgr.h"

#include "profiles/PlaneProfile.h"

Ref<PlaneProfile> ProfileMgr::PlaneProfile() {
  [[clang::no_destroy]] static const auto profile = New<::PlaneProfile>();
  return profile;
}
