#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"

/// How far the player is with a milestone.
enum class GrowUpPointStatus { Lock = 0, Achieve = 1, Recieved = 2 };

/// A player's level that opens something, and has a reward.
class GrowUpPoint : public Object {
 public:
  int level = 0;
  std::vector<int> func;  // the functions of the game that it opens
  std::string reward;     // "gold:100,coinF:5"

  std::string ToString() const;
};

/// The milestones on the way of a player.
class GrowUpCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// The lowest level first.
  const std::vector<Ref<GrowUpPoint>>& GetAllGrowUpPoints() const { return _points; }
  /// None when this level has nothing.
  Ref<GrowUpPoint> GetGrowUpPoint(int level) const;
  int GetListNum() const { return static_cast<int>(_points.size()); }

 private:
  std::vector<Ref<GrowUpPoint>> _points;
};
