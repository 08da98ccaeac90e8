#include "activities/SeasonProfile.h"

#include "engine/type/Log.h"

void SeasonProfile::LoadSeasonPoint(int) { NotBuilt("SeasonProfile.LoadSeasonPoint"); }
void SeasonProfile::LoadSeasonReward(int) { NotBuilt("SeasonProfile.LoadSeasonReward"); }
void SeasonProfile::LoadTeamSeasonReward(int) { NotBuilt("SeasonProfile.LoadTeamSeasonReward"); }
void SeasonProfile::LoadSeasonTime(const Dictionary&) { NotBuilt("SeasonProfile.LoadSeasonTime"); }
int SeasonProfile::SeasonVSPoint() const { return NotBuilt("SeasonProfile.SeasonVSPoint"); }
bool SeasonProfile::HasSeasonReward() const { return NotBuilt("SeasonProfile.HasSeasonReward"); }
bool SeasonProfile::HasTeamSeasonReward() const { return NotBuilt("SeasonProfile.HasTeamSeasonReward"); }
