#pragma once
#include <string>

/// What planes and weapons were called before they had ids. Older players' data on the game server still says so.
class CompatibleHelper {
 public:
  /// The plane that everybody owns when there is no such code.
  static int PlaneCode2Id(const std::string& planeCode);
  /// 0 when there is no such name.
  static int WeaponName2Id(const std::string& weaponName);
};
