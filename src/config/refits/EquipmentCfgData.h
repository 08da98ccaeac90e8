#pragma once
#include <map>
#include <optional>

#include "config/ICfgData.h"
#include "config/ResCost.h"

/// How far equipment can be developed, and what that costs.
class EquipmentCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  int GetMaxStar(int equipId) const;
  /// The highest level of a star; the nearest star counts when there is no such one.
  int GetMaxLevel(int equipId, int star) const;
  /// What it costs to reach this star and level; none when it can't be bought.
  std::optional<ResCost> GetEquipmentPrice(int planeId, int equipId, int star, int level) const;

 private:
  std::map<int, int> _maxStarDic;
  std::map<int, int> _maxLevelDic;            // by equipment * 100 + star
  std::map<int, ResCost> _equipmentPriceDic;  // by equipment * 10000 + star * 100 + level
};
