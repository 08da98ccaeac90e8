/*
 * Finds levels and progress from the points that levels take. With levels 1 to 3 at 0, 100 and 300
 * points, 150 is level 2 and 50 / 200 = 0.25 of the way.
 */
#include "config/tasks/LevelTrack.h"

constexpr int kOutOfReach = std::numeric_limits<int>::max();

int LevelTrack::MaxLevel() const { return _points.empty() ? 0 : std::max(0, _points.rbegin()->first); }

int LevelTrack::GetMinPoints(int level) const {
  // The inner max keeps the upper bound at 1 when there are no levels: clamp needs bounds in
  // order.
  const auto points = _points.find(std::clamp(level, 1, std::max(MaxLevel(), 1)));
  return points == _points.end() ? kOutOfReach : points->second;
}
int LevelTrack::GetLevelUpNeed(int level) const {
  return level >= MaxLevel() ? kOutOfReach : GetMinPoints(level + 1) - GetMinPoints(level);
}

int LevelTrack::GetLevel(int points) const {
  int reached = 1;
  for (const auto& [level, needed] : _points) {
    // No early end: the points need not rise with the levels.
    if (needed <= points) reached = std::max(reached, level);
  }
  return reached;
}
float LevelTrack::GetProgress(int points) const {
  const int have = std::max(points, 0);
  const int level = GetLevel(have);
  if (level >= MaxLevel()) return 1;
  return static_cast<float>(have - GetMinPoints(level)) / static_cast<float>(GetLevelUpNeed(level));
}
