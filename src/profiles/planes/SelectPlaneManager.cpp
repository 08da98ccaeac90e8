/*
 * Maps a game mode to the fields of the plane profile that hold its chosen planes, so that pages
 * can read and write them as one list. One table per group of modes pairs each field with its
 * setter, and the lookup by mode serves reading, writing and the category question alike. Naval
 * battles are read from a profile of their own.
 */
#include "profiles/planes/SelectPlaneManager.h"

#include "config/modes/GameMode.h"
#include "config/modes/GameModeHelper.h"
#include "profiles/planes/NavalBattlePlaneProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"

namespace {

// Reading takes the field directly, but writing goes through the setter, which checks ownership
// and passes the choice on to the local user profile.
struct Place {
  int PlaneProfile::*Plane;
  void (PlaneProfile::*Choose)(int planeId);
};
using P = PlaneProfile;
constexpr Place versus[] = {{&P::Plane1, &P::SetPlane1}, {&P::Plane2, &P::SetPlane2}, {&P::Plane3, &P::SetPlane3}};
constexpr Place practice[] = {{&P::PracticePlane1, &P::SetPracticePlane1},
                              {&P::PracticePlane2, &P::SetPracticePlane2},
                              {&P::PracticePlane3, &P::SetPracticePlane3}};
constexpr Place activity[] = {{&P::ExercisePlane, &P::SetExercisePlane}};
constexpr Place freeFlight[] = {{&P::FreeFlyPlane, &P::SetFreeFlyPlane}};

/// None where the player flies alone.
std::span<const Place> PlacesOf(GameMode mode) {
  // The modes named outright are tested before the broader helper groups, so practice keeps its
  // own places even if a helper also counts it as a mode against others.
  if (mode == GameMode::REALTIME_FREE_FLIGHT) return freeFlight;
  if (mode == GameMode::REALTIME_PRACTICE_1V1 || mode == GameMode::REALTIME_PRACTICE_2V2) return practice;
  if (mode == GameMode::REALTIME_VER_QuickMatch || GameModeHelper::IsPVPMode(mode)) return versus;
  if (GameModeHelper::IsActMode(mode)) return activity;
  return {};
}

}  // namespace

std::vector<int> SelectPlaneManager::GetPlaneList(GameMode pMode, int missionID, PlaneCategory planeCategory) {
  std::vector<int> planes;
  if (pMode == GameMode::LABS_NAVAL_BATTLE) {
    const auto chosen = ProfileMgr::Get<NavalBattlePlaneProfile>();
    for (int slot = 0; slot < NavalBattlePlaneProfile::NEED_PLANE_CNT; slot++) {
      planes.push_back(chosen->GetChoosePlane(slot, missionID, planeCategory));
    }
    return planes;
  }
  const auto profile = ProfileMgr::Get<PlaneProfile>();
  for (const Place& place : PlacesOf(pMode)) planes.push_back((*profile).*place.Plane);
  // Empty places were added as 0, so the list is only empty for a mode without places.
  if (planes.empty()) planes.push_back(profile->CurrentPlane);
  return planes;
}

void SelectPlaneManager::SetPlaneList(GameMode pMode, const std::vector<int>& pList, int, int, PlaneCategory) {
  const auto profile = ProfileMgr::Get<PlaneProfile>();
  const auto places = PlacesOf(pMode);
  // The list needs an entry for each place: `at` throws on a shorter one, after the earlier places
  // have been set. Further entries are ignored.
  for (size_t i = 0; i < places.size(); i++) ((*profile).*places[i].Choose)(pList.at(i));
}

bool SelectPlaneManager::canChooseCategory(GameMode pMode) { return !PlacesOf(pMode).empty(); }
