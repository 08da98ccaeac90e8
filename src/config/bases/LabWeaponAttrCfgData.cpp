/*
 * Reads the batteries and gun counts of warships from one XML file and answers lookups on them.
 * Loading empties all four tables and sorts each row into them by the name of its group. The
 * battery getters search by level and return copies; the amount getters search by warship code.
 */
#include "config/bases/LabWeaponAttrCfgData.h"

#include "config/XmlRows.h"

// "mItv" is the lower and "xItv" the upper bound of the pause. The initializers must stay in the
// order of the struct's fields, or C++ rejects them.
static Tarn::CannonBatteryData ReadCannon(const Xml& row) {
  return {.Level = row.Read<int>("lev"),
          .CannonId = row.Read<int>("mdl"),
          .Hp = row.Read<int>("hp"),
          .Damage = row.Read<float>("dmg"),
          .Range = row.Read<float>("rng"),
          .Duration = row.Read<float>("dur"),
          .Frequency = row.Read<int>("frq"),
          .MinInterval = row.Read<float>("mItv"),
          .MaxInterval = row.Read<float>("xItv")};
}
static Tarn::MissileBatteryData ReadMissile(const Xml& row) {
  return {.Level = row.Read<int>("lev"),
          .MissileId = row.Read<int>("mdl"),
          .Hp = row.Read<int>("hp"),
          .Damage = row.Read<float>("dmg"),
          .Range = row.Read<float>("rng"),
          .TraceAngle = row.Read<float>("ta"),
          .MinInterval = row.Read<float>("mItv"),
          .MaxInterval = row.Read<float>("xItv")};
}

// Clearing first keeps a second load from appending every battery again.
void LabWeaponAttrCfgData::LoadConfig() {
  _cannonBatteryList.clear();
  _missileBatteryList.clear();
  _cannonAmount.clear();
  _missileAmount.clear();
  const XmlRows file("labWeaponAttr");
  for (const Xml& group : file.Root.Children) {
    file.Each(group, [&](const Xml& row) {
      // Rows in a group with another name match none of the three tests and are dropped.
      if (group.Name == "cannon") _cannonBatteryList.push_back(ReadCannon(row));
      if (group.Name == "missile") _missileBatteryList.push_back(ReadMissile(row));
      if (group.Name == "warship") {
        const auto ship = row.Read("name");
        // A later row for the same ship overwrites the earlier one.
        _cannonAmount[ship] = row.Read<int>("cannon");
        _missileAmount[ship] = row.Read<int>("missile");
      }
    });
  }
}

// Compares the Level field and not the position, so gaps and any order in the file are fine. Of
// two rows with the same level the first wins.
template <class T>
static std::optional<T> OfLevel(const std::vector<T>& batteries, int level) {
  const auto battery = std::ranges::find(batteries, level, &T::Level);
  return battery == batteries.end() ? std::nullopt : std::optional(*battery);
}
std::optional<Tarn::CannonBatteryData> LabWeaponAttrCfgData::GetCannonBattery(int level) const {
  return OfLevel(_cannonBatteryList, level);
}
std::optional<Tarn::MissileBatteryData> LabWeaponAttrCfgData::GetMissileBattery(int level) const {
  return OfLevel(_missileBatteryList, level);
}

// The code must match exactly; an unknown ship has 0 batteries.
static int Amount(const std::map<std::string, int>& amounts, const std::string& warshipCode) {
  const auto amount = amounts.find(warshipCode);
  return amount == amounts.end() ? 0 : amount->second;
}
int LabWeaponAttrCfgData::GetCannonAmount(const std::string& warshipCode) const {
  return Amount(_cannonAmount, warshipCode);
}
int LabWeaponAttrCfgData::GetMissileAmount(const std::string& warshipCode) const {
  return Amount(_missileAmount, warshipCode);
}
