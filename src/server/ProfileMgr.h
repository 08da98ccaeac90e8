#pragma once
#include "engine/type/Object.h"

class CoatProfile;
class EquipmentProfile;
class PlaneProfile;
class TechnologyProfile;
class WeekInfoProfile;

/// The profiles of the player. Each is made when it is first asked for.
class ProfileMgr {
 public:
  static Ref<::CoatProfile> CoatProfile();
  static Ref<::EquipmentProfile> EquipmentProfile();
  static Ref<::PlaneProfile> PlaneProfile();
  static Ref<::TechnologyProfile> TechnologyProfile();
  static Ref<::WeekInfoProfile> WeekInfoProfile();
};
