#pragma once
#include <map>

/// Counts what the player uses up in a battle, and takes it from his stock at once.
class FightConsumeMgr {
 public:
  static void ConsumeWeapon(int weaponId, int cnt);
  static int GetConsumeWeaponAmount(int weaponId);
  static const std::map<int, int>& GetConsumeWeapon();
  static void ConsumeColorSmoke(int colorSmokeId, int cnt);
  static int GetConsumeColorSmokeAmount(int colorSmokeId);
  static const std::map<int, int>& GetConsumeColorSmoke();
  static void Clear();

 private:
  static std::map<int, int> consumeWeaponAmount, consumeColorSmokeAmount;
};
