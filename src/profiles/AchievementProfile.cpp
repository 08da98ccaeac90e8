#include "profiles/AchievementProfile.h"

#include "engine/type/Log.h"

void AchievementProfile::RefreshAchievement() { NotBuilt("AchievementProfile.RefreshAchievement"); }
void AchievementProfile::Reset() { NotBuilt("AchievementProfile.Reset"); }
void AchievementProfile::LoadProfile(const std::string&) { NotBuilt("AchievementProfile.LoadProfile"); }
