/*
 * Loads four id-to-text maps from the sections of one file and answers lookups in them, with a
 * fallback for ids that have no entry.
 */
#include "config/settings/UIMiscCfgData.h"

#include "config/CfgRows.h"

void UIMiscCfgData::LoadConfig() {
  const CfgRows file("uiMisc");
  // When a part of the file is wrong, pages still show everything else.
  const auto read = [&](std::string_view section, auto& names) {
    try {
      file.Section(section).Fill(names);
    } catch (const FormatError& error) {
      Log::Error(error.what());
    }
  };
  // Without a file the maps stay as they were.
  if (!file) return;
  read("iconId2Name", _iconId2Name);
  read("resId2IconName", _resId2IconName);
  read("resId2NameKey", _resId2NameKey);
  read("weaponId2IconName", _weaponId2IconName);
}

template <class K>
static std::string Find(const std::map<K, std::string>& names, const K& id, const std::string& otherwise = {}) {
  // `find` leaves the map unchanged, where `[]` would insert an empty entry and could not be used
  // on a const map.
  const auto name = names.find(id);
  return name == names.end() ? otherwise : name->second;
}

std::string UIMiscCfgData::GetIconNameWithIconId(int iconId) const { return Find(_iconId2Name, iconId); }
std::string UIMiscCfgData::GetIconNameWithResId(const std::string& resId) const { return Find(_resId2IconName, resId); }
std::string UIMiscCfgData::GetIconNameWithWeaponId(int weaponId) const { return Find(_weaponId2IconName, weaponId); }
std::string UIMiscCfgData::GetResNameKeyWithResId(const std::string& resId) const {
  // The id is its own fallback: "gold" without an entry gives "gold".
  return Find(_resId2NameKey, resId, resId);
}
