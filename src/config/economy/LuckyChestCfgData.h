#pragma once
#include <map>
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// A chest of random rewards.
class LuckyChestCfgItem : public Object {
 public:
  int id = 0;
  std::string priceType;
  int priceValue = 0;
  int priceValueSec = 0;  // the lower price that some draws have
  float scale = 0;
  float resetInterval = 0;  // seconds between two free draws; below 0: there are none
  int propNum = 0;
  int rewardNum = 0;
};

/// What a chest may give, "gold:100" or "FJ_201:1", and how likely that is beside the others.
struct LuckyChestChance {
  std::string Reward;
  int Weight = 1;
};

/// The lucky chests. They come in pairs, which share their rewards: 1 draws once, 2 several times; so do 3 and 4, 5 and
/// 6.
class LuckyChestCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// None when there is no such chest.
  Ref<LuckyChestCfgItem> GetCfgItem(int id) const;
  const std::map<int, Ref<LuckyChestCfgItem>>& GetAllCfgItems() const { return _chests; }

  std::vector<int> GetAllRewardPlaneList(int chestId) const;
  /// The planes that the chest is advertised with: those whose ids begin with the same digit as the last one's.
  std::vector<int> GetCoreRewardPlaneList(int chestId) const;
  /// All rewards that are no planes: "gold:100".
  std::vector<std::string> GetAllRewardOtherList(int chestId) const;
  /// All rewards with their chances, planes first.
  const std::vector<LuckyChestChance>& GetChances(int chestId) const;

 private:
  std::map<int, Ref<LuckyChestCfgItem>> _chests;
  // By the id of a pair's second chest.
  std::map<int, std::vector<int>> _planes;
  std::map<int, std::vector<std::string>> _others;
  std::map<int, std::vector<LuckyChestChance>> _chances;
};
