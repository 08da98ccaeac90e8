#pragma once
#include <map>

/// Levels that are reached with points. They count from 1; for one outside, the nearest level counts. A level that was
/// not set is out of reach.
class LevelTrack {
 public:
  void Set(int level, int points) { _points[level] = points; }
  void Clear() { _points.clear(); }

  int MaxLevel() const;
  int GetMinPoints(int level) const;
  /// Points from this level to the next one. Nothing leads beyond the last one.
  int GetLevelUpNeed(int level) const;
  int GetLevel(int points) const;
  /// How far the points are within their level, from 0 to 1; 1 on the last one.
  float GetProgress(int points) const;

 private:
  std::map<int, int> _points;
};
