#include "profiles/planes/LevelRacePlaneProfile.h"

#include "config/modes/GameMode.h"
#include "core/data/Find.h"
#include "engine/asset/Json.h"
#include "engine/type/Type.h"
#include "server/player/LocalUserProfile.h"
#include "server/player/ProfileMgr.h"

static constexpr const char* kStored = "LevelRacePlaneRecord";  // {"B":[101,203],"A":[]}

void LevelRacePlaneProfile::LoadProfile() {
  _lineUps.clear();
  const Value stored = Json::Parse(ProfileMgr::Prefs().GetString(kStored));
  for (const auto& [name, planes] : stored.Entries()) {
    if (const auto raceType = ParseEnum<LevelRaceType>(name.Text)) _lineUps[*raceType].Load(planes);
  }
}
void LevelRacePlaneProfile::Save() const {
  Dictionary stored;
  for (const auto& [raceType, lineUp] : _lineUps) stored.Set(EnumName(raceType), lineUp.Planes);
  ProfileMgr::Prefs().SetString(kStored, Json::Write(stored));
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
  PlaneLineUp& lineUp = _lineUps[raceType];
  lineUp.DropLost();
  if (mode == GameMode::LEVEL_RACE) return lineUp.Planes.size() >= 3;
  return mode == GameMode::LEVEL_RACE_X2 && !lineUp.Planes.empty();
}

void LevelRacePlaneProfile::ChoosePlane(int planeId, LevelRaceType raceType, int slot) {
  if (_lineUps[raceType].Choose(planeId, slot)) Save();
}
void LevelRacePlaneProfile::RemovePlane(LevelRaceType raceType, int slot) {
  std::vector<int>& planes = _lineUps[raceType].Planes;
  if (!planes.empty()) planes.erase(planes.begin() + std::min<ptrdiff_t>(slot, std::ssize(planes) - 1));
  Save();
}
