#pragma once
#include <vector>

enum class GameMode;
enum class PlaneCategory;

/// Which planes the player has chosen for a mode: one for each place, 0 for an empty one.
class SelectPlaneManager {
 public:
  /// The mission and its class of planes only count in naval battles.
  static std::vector<int> GetPlaneList(GameMode pMode, int missionID, PlaneCategory planeCategory);
  /// Only for modes against others: the rest, which scripts name, doesn't count.
  static void SetPlaneList(GameMode pMode, const std::vector<int>& pList, int slot = 0, int missionID = 0,
                           PlaneCategory planeCategory = {});
  /// Whether pages let the player look at one class of planes only.
  static bool canChooseCategory(GameMode pMode);
};
