#include "hangar/airfield/AirportPlanesArrangement.h"

#include <algorithm>

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneMiscCfgData.h"

constexpr float kRow = 24;

int AirportPlanesArrangement::GetPlaneOccupyCeil(int planeId) {
  return std::clamp(static_cast<int>(CfgDataCollection::Get<PlaneMiscCfgData>()->GetAirportPlaneScale(planeId)), 1, 3);
}

static int SizeOf(const PlaneArrangementInfo& plane) {
  return AirportPlanesArrangement::GetPlaneOccupyCeil(plane.planeId);
}

/// The highest comes first: the leader, then by size, then by id.
static int WeightOf(const PlaneArrangementInfo& plane) {
  constexpr int kLeader = 10000, kSize = 1000;
  return plane.planeId - SizeOf(plane) * kSize + (plane.isLeader ? kLeader : 0);
}

std::vector<PlaneArrangementInfo> AirportPlanesArrangement::ArrangementPlanes(
    std::vector<PlaneArrangementInfo> planes) {
  if (planes.empty()) return planes;
  std::ranges::stable_sort(planes, std::greater(), WeightOf);

  struct Group {
    int Size;
    float Row;                   // from one to the next
    std::vector<float> Columns;  // to the sides
    float Stagger;
  };
  static const Group groups[] = {
      {1, kRow, {-27, -9, 9, 27}, kRow / 4}, {2, 2 * kRow, {-18, 18}, 0}, {3, 2 * kRow, {0}, 0}};
  auto plane = planes.begin();
  float z = SizeOf(*plane) > 1 ? -kRow : 0;
  plane++->position = {0, 0, 0};
  for (const Group& group : groups) {
    for (size_t i = 0; plane != planes.end() && SizeOf(*plane) <= group.Size; i++, plane++) {
      const size_t column = i % group.Columns.size();
      if (column == 0) z -= group.Row;
      plane->position = {group.Columns[column], 0, z + (column % 2 ? -group.Stagger : group.Stagger)};
    }
  }

  const float middle = planes.back().position.z / 2;
  for (auto& parked : planes) parked.position.z -= middle;
  return planes;
}

float AirportPlanesArrangement::CalcPhalanxLength(const std::vector<PlaneArrangementInfo>& planes) {
  float first = 0, last = 0;
  for (const auto& plane : planes) {
    first = std::max(first, plane.position.z);
    last = std::min(last, plane.position.z);
  }
  return std::max(first - last + 2 * kRow, 80.f);
}
