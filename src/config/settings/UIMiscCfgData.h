#pragma once
#include <map>
#include <string>

#include "config/ICfgData.h"

/// Which picture and which name stand for an id on pages. Unknown ids have an empty picture.
class UIMiscCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  std::string GetIconNameWithIconId(int iconId) const;
  std::string GetIconNameWithResId(const std::string& resId) const;
  std::string GetIconNameWithWeaponId(int weaponId) const;
  /// The key of a thing's name in the language tables; the id itself when it has none.
  std::string GetResNameKeyWithResId(const std::string& resId) const;

 private:
  std::map<int, std::string> _iconId2Name;
  std::map<std::string, std::string> _resId2IconName;
  std::map<std::string, std::string> _resId2NameKey;
  std::map<int, std::string> _weaponId2IconName;
};
