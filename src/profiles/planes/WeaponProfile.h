#pragma once
#include <map>

#include "server/player/JsonProfile.h"

/// How many of each weapon the player has. Which of them are active is in `LocalUserProfile`.
class WeaponProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "MissileGr";

  int GetAmount(int weaponId) const;

  // ---- in battle, without the server
  void AddWeaponAmount(int weaponId, int amount);
  void SubWeaponAmount(int weaponId, int amount) { AddWeaponAmount(weaponId, -amount); }
  /// Active weapons that are used up give way to the free ones.
  void VerifyActiveWeapon();
  /// Call it after a change of weapons without `LocalUserProfile`, which tells of its changes itself.
  void BroadcastMsgAfterSwitch(int weaponId) const;

  /// Call it when the price of so many packs has been taken. What arrives becomes active.
  void RequestPurchase(int weaponId, int times, bool isTutorial);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  void HandleAfter_PurchaseWeapon(int weaponId);

  std::map<int, int> _amounts;
};
