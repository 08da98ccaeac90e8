/*
 * Translates between the numbers and texts of the design tables and the types the game works with.
 * The id functions map numbers to enums and back, each with a fallback for unknown ids. The
 * readers turn a row or a text into attributes or rewards, and send each attribute id through
 * `ParamId2Type`, so that a wrong one is logged in a single place.
 */
#include "config/CfgDataUtils.h"

#include "config/CfgRows.h"
#include "engine/text/Text.h"

int CfgDataUtils::EquipmentType2Id(EquipmentType equipType) {
  // Ids are one higher than the enum: value 0 has id 1 and value 3 has id 4. Everything else gives
  // 0, which `Id2EquipmentType` turns into `Engine`.
  const int id = static_cast<int>(equipType) + 1;
  return id >= 1 && id <= 4 ? id : 0;
}
EquipmentType CfgDataUtils::Id2EquipmentType(int equipId) {
  return equipId >= 1 && equipId <= 4 ? static_cast<EquipmentType>(equipId - 1) : EquipmentType::Engine;
}

// The id's range decides: up to 19 is a missile, 20 to 29 a cannon, 30 to 39 a ground missile, 40
// to 49 a decoy, and from 50 on a cannon again. The order of the tests matters, since each checks
// only its upper end.
WeaponType CfgDataUtils::GetWeaponType(int weaponId) {
  if (weaponId < 20) return WeaponType::Missile;
  if (weaponId < 30) return WeaponType::Cannon;
  if (weaponId < 40) return WeaponType::MissileGr;
  return weaponId < 50 ? WeaponType::Decoy : WeaponType::Cannon;
}

ParameterType CfgDataUtils::ParamId2Type(int paramId) {
  if (EnumOf<ParameterType>().Find(paramId)) return static_cast<ParameterType>(paramId);
  // A wrong id is logged but doesn't stop the loading. In an `AttrMap`, all wrong ids of a row
  // share the key `none`, and the last one's value stays.
  CfgRows::LogMistake("ParamId2Type 转换错误, paramId :" + std::to_string(paramId));
  return ParameterType::none;
}
int CfgDataUtils::ParamType2Id(ParameterType paramType) { return static_cast<int>(paramType); }

AttrMap CfgDataUtils::ReadAttrMap(const Dictionary& row) {
  AttrMap attr;
  for (const auto& [key, value] : row) attr[ParamId2Type(DataUtil::Parse<int>(key.Text))] = FromValue<float>(value);
  return attr;
}
// Reads "3:1.5,8:20" as two attributes. An entry that hasn't exactly two parts is skipped without
// a message, and if an id occurs twice the later value counts.
AttrMap CfgDataUtils::ParseAttrMap(const std::string& text) {
  AttrMap attr;
  for (const std::string_view entry : Split(text, ',')) {
    const auto parts = Split(entry, ':');
    if (parts.size() == 2) attr[ParamId2Type(DataUtil::Parse<int>(parts[0]))] = DataUtil::Parse<float>(parts[1]);
  }
  return attr;
}

std::optional<std::vector<Reward>> CfgDataUtils::ParseReward(const std::string& rwd) {
  // An empty text gives no list at all, while a text without one valid entry gives an empty list;
  // callers can tell the two apart.
  if (rwd.empty()) return {};
  std::vector<Reward> rewards;
  for (const std::string_view entry : Split(rwd, ',')) {
    const auto parts = Split(entry, ':');
    // An entry without a whole number as its amount is left out: "a:5,b,c:x" gives only `a` with
    // 5. Parts after the second are ignored.
    const auto amount = parts.size() > 1 ? ParseNumber<int>(parts[1]) : std::nullopt;
    if (amount) rewards.push_back({std::string(parts[0]), *amount});
  }
  return rewards;
}

bool CfgDataUtils::IsSeasonCardPrefix(const std::string& str) {
  // Looks for the last character that isn't a digit: it must be an "S" with at least one digit
  // behind it. "S12" and "XS12" pass; "S", "12" and "S1A" don't.
  const size_t last = str.find_last_not_of("0123456789");
  return last != str.npos && last + 1 < str.size() && str[last] == 'S';
}
