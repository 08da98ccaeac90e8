#pragma once
#include <optional>
#include <string>
#include <vector>

#include "config/AttrMap.h"
#include "config/EquipmentType.h"
#include "config/economy/Reward.h"
#include "config/weapons/WeaponType.h"

class Dictionary;

/// What the ids in design files mean.
class CfgDataUtils {
 public:
  static int EquipmentType2Id(EquipmentType equipType);
  static EquipmentType Id2EquipmentType(int equipId);
  /// The tens of a weapon's id tell its type.
  static WeaponType GetWeaponType(int weaponId);
  /// A number without an attribute is logged, and gives `none`.
  static ParameterType ParamId2Type(int paramId);
  static int ParamType2Id(ParameterType paramType);

  /// {"1": 120, "7": 0.05}
  static AttrMap ReadAttrMap(const Dictionary& row);
  /// "1:120,7:0.05". Entries in another form are skipped.
  static AttrMap ParseAttrMap(const std::string& text);

  /// "gold:100,coinF:5"; none for an empty text. Entries in another form are skipped.
  static std::optional<std::vector<Reward>> ParseReward(const std::string& rwd);
  /// Whether the text ends with "S" and a number, as the first part of a season card's id does.
  static bool IsSeasonCardPrefix(const std::string& str);
};
