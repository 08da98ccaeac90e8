#include "server/ProfileMgr.h"

#include "profiles/CoatProfile.h"
#include "profiles/EquipmentProfile.h"
#include "profiles/PlaneProfile.h"
#include "profiles/TechnologyProfile.h"
#include "profiles/WeekInfoProfile.h"

template <class T>
static Ref<T> Get() {
  [[clang::no_destroy]] static const auto profile = New<T>();
  return profile;
}

Ref<CoatProfile> ProfileMgr::CoatProfile() { return Get<::CoatProfile>(); }
Ref<EquipmentProfile> ProfileMgr::EquipmentProfile() { return Get<::EquipmentProfile>(); }
Ref<PlaneProfile> ProfileMgr::PlaneProfile() { return Get<::PlaneProfile>(); }
Ref<TechnologyProfile> ProfileMgr::TechnologyProfile() { return Get<::TechnologyProfile>(); }
Ref<WeekInfoProfile> ProfileMgr::WeekInfoProfile() { return Get<::WeekInfoProfile>(); }
