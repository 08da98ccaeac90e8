#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "config/bases/CannonBatteryData.h"
#include "config/bases/MissileBatteryData.h"

/// The batteries of warships.
class LabWeaponAttrCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  // ---- none when there is no such level
  std::optional<Tarn::CannonBatteryData> GetCannonBattery(int level) const;
  std::optional<Tarn::MissileBatteryData> GetMissileBattery(int level) const;

  // ---- how many a class of ships has: "FF"
  int GetCannonAmount(const std::string& warshipCode) const;
  int GetMissileAmount(const std::string& warshipCode) const;

 private:
  std::vector<Tarn::CannonBatteryData> _cannonBatteryList;
  std::vector<Tarn::MissileBatteryData> _missileBatteryList;
  std::map<std::string, int> _cannonAmount;
  std::map<std::string, int> _missileAmount;
};
