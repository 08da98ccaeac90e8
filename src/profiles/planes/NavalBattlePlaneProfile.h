#pragma once
#include <map>
#include <string>

#include "engine/type/Object.h"
#include "profiles/planes/PlaneLineUp.h"

enum class PlaneCategory;

/// The planes that the player takes to a naval mission. Levels that ask for the same category share them; this device
/// remembers them.
class NavalBattlePlaneProfile : public Object {
 public:
  static constexpr int NEED_PLANE_CNT = 3;

  /// Begins anew with what is stored. Planes that the player has lost since stay away.
  void LoadProfile();

  /// The name under which this device remembers the planes.
  static std::string GetKey(int missionId, PlaneCategory category);
  const std::vector<int>& GetChoosedPlaneList(int missionId, PlaneCategory category);
  int GetChoosePlane(int slot, int missionId, PlaneCategory category);
  int GetChoosePlaneSlotIdx(int planeId, int missionId, PlaneCategory category);
  bool IsChoosedPlane(int planeId, int missionId, PlaneCategory category);
  int GetChoosedPlaneCnt(int missionId, PlaneCategory category);
  bool IsEnoughPlaneCnt(int missionId, PlaneCategory category);
  bool CanChoosePlane(int planeId, int missionId, PlaneCategory category);
  void ChoosePlane(int planeId, int slot, int missionId, PlaneCategory category);

  // ---- planes that others fly beside him in the next battle: chosen each time
  int WingmanPlaneCnt() const;
  int GetWingmanChoosedPlane(int slot) const;
  int GetWingmanChoosePlaneSlotIdx(int planeId) const;
  bool IsWingmanChoosedPlane(int planeId) const;
  bool CanWingmanChoosePlane(int planeId, int missionId, PlaneCategory category);
  void WingmanChoosePlane(int planeId, int slot);
  /// Whether so many of this class are chosen.
  bool HasWingmen(int count, PlaneCategory category) const;
  void ClearWingmanPlane();

 private:
  PlaneLineUp& LineUp(int missionId, PlaneCategory category);

  std::map<std::string, PlaneLineUp> _lineUps;  // by their stored names; each is read when it is first asked for
  PlaneLineUp _wingmen;
};
