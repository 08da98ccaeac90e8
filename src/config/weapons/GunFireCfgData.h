#pragma once
#include <map>
#include <string>

#include "engine/asset/Asset.h"

/// Which effect flashes at the muzzle of each cannon. A settings object: `Loader::ScriptableConfigLoader`.
class GunFireCfgData : public Asset {
 public:
  std::map<int, std::string> Data = {
      {21, "GunFireA"}, {22, "GunFireB"}, {23, "GunFireB"}, {24, "GunFireC"}, {25, "GunFireC"}};

  std::string GetGunFire(int cannonId) const;
};
