#include "profiles/LevelRaceProfile.h"

#include "engine/type/Log.h"

bool LevelRaceProfile::CalcOpenTimeOffset(int&) const { return NotBuilt("LevelRaceProfile.CalcOpenTimeOffset"); }
void LevelRaceProfile::LoadProfile(const std::string&) { NotBuilt("LevelRaceProfile.LoadProfile"); }
