/*
 * Keeps the player's line-ups for naval missions, one for each mission and category, and a
 * separate one for wingmen. The player's own are reached through `LineUp`, which reads them from
 * the preferences at first use and from memory afterwards; `ChoosePlane` writes the changed one
 * back. The wingmen are held in memory only.
 */
#include "profiles/planes/NavalBattlePlaneProfile.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "engine/asset/Json.h"
#include "engine/type/Type.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

// A plane that the table does not know belongs to no category.
static bool IsOf(PlaneCategory category, int planeId) {
  const auto plane = CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetPlaneEtcInfo(planeId);
  return plane && plane->Category == category;
}

// Only empties the memory; `LineUp` then reads each line-up again when it is asked for.
void NavalBattlePlaneProfile::LoadProfile() { _lineUps.clear(); }

// Serves both as the key in `_lineUps` and as the name in the preferences. If its form changes,
// line-ups stored earlier are no longer found.
std::string NavalBattlePlaneProfile::GetKey(int missionId, PlaneCategory category) {
  return "NBCP_" + std::to_string(missionId) + "_" + EnumName(category);
}

PlaneLineUp& NavalBattlePlaneProfile::LineUp(int missionId, PlaneCategory category) {
  const std::string key = GetKey(missionId, category);
  // Adds an empty line-up if there is none, and tells which case it was, so the stored text is
  // read just once. Entries of a map stay where they are when others are added, so the reference
  // returned holds until `LoadProfile` clears the map.
  const auto [entry, isNew] = _lineUps.try_emplace(key);
  PlaneLineUp& lineUp = entry->second;
  if (isNew) {
    lineUp.Load(Json::Parse(ProfileMgr::Prefs().GetString(key)));
    // `PlaneLineUp::Load` knows nothing of categories, so planes of another one are taken out
    // here.
    std::erase_if(lineUp.Planes, [=](int planeId) { return !IsOf(category, planeId); });
  }
  return lineUp;
}

const std::vector<int>& NavalBattlePlaneProfile::GetChoosedPlaneList(int missionId, PlaneCategory category) {
  return LineUp(missionId, category).Planes;
}
int NavalBattlePlaneProfile::GetChoosePlane(int slot, int missionId, PlaneCategory category) {
  return LineUp(missionId, category).Get(slot);
}
int NavalBattlePlaneProfile::GetChoosePlaneSlotIdx(int planeId, int missionId, PlaneCategory category) {
  return LineUp(missionId, category).SlotOf(planeId);
}
bool NavalBattlePlaneProfile::IsChoosedPlane(int planeId, int missionId, PlaneCategory category) {
  return LineUp(missionId, category).SlotOf(planeId) >= 0;
}
int NavalBattlePlaneProfile::GetChoosedPlaneCnt(int missionId, PlaneCategory category) {
  return static_cast<int>(GetChoosedPlaneList(missionId, category).size());
}
bool NavalBattlePlaneProfile::IsEnoughPlaneCnt(int missionId, PlaneCategory category) {
  return GetChoosedPlaneCnt(missionId, category) >= NEED_PLANE_CNT;
}
bool NavalBattlePlaneProfile::CanChoosePlane(int planeId, int missionId, PlaneCategory category) {
  // The category is tested here and not in `ChoosePlane`, so ask this first.
  return IsOf(category, planeId) && LineUp(missionId, category).CanChoose(planeId);
}

void NavalBattlePlaneProfile::ChoosePlane(int planeId, int slot, int missionId, PlaneCategory category) {
  PlaneLineUp& lineUp = LineUp(missionId, category);
  // A refused choice leaves the wingmen and the stored text as they were.
  if (!lineUp.Choose(planeId, slot)) return;
  std::erase(_wingmen.Planes, planeId);  // he flies it himself now
  ProfileMgr::Prefs().SetString(GetKey(missionId, category), Json::Write(lineUp.Planes));
}

// ---------------------------------------------------------------- wingmen

int NavalBattlePlaneProfile::WingmanPlaneCnt() const { return static_cast<int>(_wingmen.Planes.size()); }
int NavalBattlePlaneProfile::GetWingmanChoosedPlane(int slot) const { return _wingmen.Get(slot); }
int NavalBattlePlaneProfile::GetWingmanChoosePlaneSlotIdx(int planeId) const { return _wingmen.SlotOf(planeId); }
bool NavalBattlePlaneProfile::IsWingmanChoosedPlane(int planeId) const { return _wingmen.SlotOf(planeId) >= 0; }
// Stricter than `CanChoosePlane`: the basic plane gets no exception, and a plane in the player's
// line-up for this mission and category is refused.
bool NavalBattlePlaneProfile::CanWingmanChoosePlane(int planeId, int missionId, PlaneCategory category) {
  return !IsChoosedPlane(planeId, missionId, category) && !IsWingmanChoosedPlane(planeId);
}
void NavalBattlePlaneProfile::WingmanChoosePlane(int planeId, int slot) { _wingmen.Choose(planeId, slot); }
bool NavalBattlePlaneProfile::HasWingmen(int count, PlaneCategory category) const {
  // The number must match exactly; more wingmen than `count` fail as well. With a count of 0, an
  // empty line-up passes.
  return WingmanPlaneCnt() == count &&
         std::ranges::all_of(_wingmen.Planes, [=](int planeId) { return IsOf(category, planeId); });
}
void NavalBattlePlaneProfile::ClearWingmanPlane() { _wingmen.Planes.clear(); }
