#pragma once
#include <map>
#include <optional>
#include <vector>

#include "config/ICfgData.h"
#include "config/ResCost.h"

/// The tree of technologies: its positions, counted from 1, are the same for all planes; what stands there is not.
class TechCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// The highest position.
  int TotalTechNum = 0;

  /// The positions that come before this one; itself for one that the tree does not have.
  std::vector<int> GetPrePos(int curPos) const;
  /// 0 behind the last technology of the plane. Of an unknown plane it is the position itself.
  int GetTechIdOnPosition(int planeId, int pos) const;
  /// 0 when the plane does not have the technology.
  int GetTechPosition(int planeId, int techId) const;
  std::vector<int> GetPlaneTechList(int planeId) const;
  /// The level of each technology when all are at their highest.
  std::map<int, int> GetFullTech(int planeId) const;
  /// Whether the technology at a position can be developed, with these levels. It is enough that one before it is at
  /// its highest.
  bool IsOpen(int planeId, int pos, const std::map<int, int>& levels) const;

  // ---- what a level costs; none when it can't be bought
  /// For planes of the price system T1.
  std::optional<ResCost> GetPrice(int planeId, int techId, int level) const;
  /// The same for planes of T2.
  std::optional<ResCost> GetPrice_Dark(int planeId, int techId, int level) const;

 private:
  using Prices = std::map<int, std::vector<ResCost>>;
  static std::optional<ResCost> GetPriceAtPos(const Prices& prices, int posOnTree, int techLevel);

  std::map<int, std::vector<int>> _fixedPosTree;
  std::map<int, std::vector<int>> _techMapIdDic;  // by plane
  Prices _techPriceDic, _darkTechPriceDic;        // by position, then by level
};
