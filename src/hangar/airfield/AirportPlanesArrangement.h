#pragma once
#include <glm/vec3.hpp>
#include <string>
#include <vector>

/// A plane on the airfield.
struct PlaneArrangementInfo {
  int planeId = 0;
  int coatId = 0;  // 0 is that of its maker
  /// The most important plane, which stands in front.
  bool isLeader = false;
  /// Across the runway and along it, from the middle.
  glm::vec3 position{0};
  // Of a team's plane.
  std::string playerAlias, teamAvatar;
};

/// Parks planes on the runway: the leader in front, then small ones in rows of four, medium ones in pairs, and large
/// ones behind each other.
class AirportPlanesArrangement {
 public:
  static constexpr float RunwayWidth = 80;

  /// Gives all planes their places, and returns them in their new order.
  static std::vector<PlaneArrangementInfo> ArrangementPlanes(std::vector<PlaneArrangementInfo> planes);
  /// Along the runway.
  static float CalcPhalanxLength(const std::vector<PlaneArrangementInfo>& planes);
  /// 1 for small planes, 3 for large ones.
  static int GetPlaneOccupyCeil(int planeId);
};
