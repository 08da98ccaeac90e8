/*
 * Keeps one line-up for each race type and stores them all together as one text in the
 * preferences. `LoadProfile` reads that text; `ChoosePlane` and `RemovePlane` write it again
 * through `Save`. The rules for slots are those of `PlaneLineUp`.
 */
#include "profiles/planes/LevelRacePlaneProfile.h"

#include "config/modes/GameMode.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "engine/type/Type.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

static constexpr const char* kStored = "LevelRacePlaneRecord";  // {"B":[101,203],"A":[]}

void LevelRacePlaneProfile::LoadProfile() {
  _lineUps.clear();
  const Value stored = Json::Parse(ProfileMgr::Prefs().GetString(kStored));
  for (const auto& [name, planes] : stored.Entries()) {
    // Names that are no race type are skipped. `PlaneLineUp::Load` drops planes that are not
    // owned, so `PlaneProfile` has to be loaded before.
    if (const auto raceType = ParseEnum<LevelRaceType>(name.Text)) _lineUps[*raceType].Load(planes);
  }
}
void LevelRacePlaneProfile::Save() const {
  Dictionary stored;
  for (const auto& [raceType, lineUp] : _lineUps) stored.Set(EnumName(raceType), lineUp.Planes);
  ProfileMgr::Prefs().SetString(kStored, Json::Write(stored));
}

// Hands out the list itself, and adds an empty one for a new race type. Changes made through it
// are not stored until the next `Save`.
std::vector<int>& LevelRacePlaneProfile::GetPlaneList(LevelRaceType raceType) { return _lineUps[raceType].Planes; }
void LevelRacePlaneProfile::VerifyPlaneList(std::vector<int>& planes) {
  std::erase_if(planes, [](int planeId) { return !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId); });
}
int LevelRacePlaneProfile::GetChoosePlane(LevelRaceType raceType, int slot) const {
  return Find(_lineUps, raceType).Get(slot);
}
int LevelRacePlaneProfile::GetChoosePlaneSlotIdx(LevelRaceType raceType, int planeId) const {
  return Find(_lineUps, raceType).SlotOf(planeId);
}
bool LevelRacePlaneProfile::IsChoosedPlane(LevelRaceType raceType, int planeId) const {
  return Find(_lineUps, raceType).SlotOf(planeId) >= 0;
}
bool LevelRacePlaneProfile::CanChoosePlane(LevelRaceType raceType, int planeId) const {
  return Find(_lineUps, raceType).CanChoose(planeId);
}

bool LevelRacePlaneProfile::IsPlaneMatch(GameMode mode, LevelRaceType raceType) {
  std::vector<int>& planes = GetPlaneList(raceType);
  // Lost planes must go before the count; this shortens the list itself, but does not store it.
  VerifyPlaneList(planes);
  if (mode == GameMode::LEVEL_RACE) return planes.size() >= 3;
  return mode == GameMode::LEVEL_RACE_X2 && !planes.empty();
}

void LevelRacePlaneProfile::ChoosePlane(int planeId, LevelRaceType raceType, int slot) {
  if (_lineUps[raceType].Choose(planeId, slot)) Save();
}
void LevelRacePlaneProfile::RemovePlane(LevelRaceType raceType, int slot) {
  std::vector<int>& planes = GetPlaneList(raceType);
  // With three planes, slot 7 removes the one at index 2. A negative slot removes nothing.
  if (!planes.empty() && slot >= 0) planes.erase(planes.begin() + std::min<ptrdiff_t>(slot, std::ssize(planes) - 1));
  Save();
}
