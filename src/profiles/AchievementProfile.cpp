#include "profiles/AchievementProfile.h"

#include "engine/type/Log.h"

void AchievementProfile::RefreshAchievement() { NotBuilt("AchievementProfile.RefreshAchievement"); }
int AchievementProfile::GetWaitReceiveAchiCnt() const { return NotBuilt("AchievementProfile.GetWaitReceiveAchiCnt"); }
void AchievementProfile::Reset() { NotBuilt("AchievementProfile.Reset"); }
void AchievementProfile::LoadProfile(const std::string&) { NotBuilt("AchievementProfile.LoadProfile"); }
