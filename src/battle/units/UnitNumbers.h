#pragma once
#include <functional>
#include <map>

#include "config/refits/EquipmentRecordItem.h"
#include "engine/type/Value.h"
#include "profiles/goods/PremiumSnapshot.h"

enum class GameMode;
class WeaponProfile;
enum class WeaponType : uint8_t;
namespace Tarn {
enum class UnitType : uint8_t;
}

/// What a player has made of the plane that he takes into a battle.
struct PlaneOutfit {
  int PlaneId, CoatId;
  const EquipmentRecords& Equipment;
  const std::map<int, int>& Technologies;  // their levels
  PremiumSnapshot Premium;
  Ref<WeaponProfile> Weapons;  // how many he has
  std::function<int(WeaponType)> ActiveWeapon;
  ::GameMode GameMode;
};

/// Adds the numbers with which a unit fights to its record, and its hit points. Clients and the room server build their
/// units with them.
class UnitNumbers {
 public:
  static void AddPlayerPlane(Dictionary& record, const PlaneOutfit& outfit);
  static void AddNpcPlane(Dictionary& record, int aiId, int planeId, GameMode gameMode);
  /// What stands on the ground.
  static void AddGroundUnit(Dictionary& record, int aiId, Tarn::UnitType type);
};
