#include "activities/OAProfile.h"

#include "activities/DailySignRwdProfile.h"
#include "activities/GiftCodeExchangeProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "engine/asset/Json.h"
#include "engine/type/Log.h"
#include "profiles/records/MedalOfHonorProfile.h"
#include "server/player/ProfileMgr.h"

/// An activity that the text doesn't name has nothing of the player.
template <auto Profile>
static void HandOver(const Value& part) {
  Profile()->LoadProfile(part.Entries());
}

void OAProfile::Load(const std::string& jsonContent) {
  using M = ProfileMgr;
  struct Activity {
    const char* Key;
    void (*Load)(const Value& part);
  };
  static constexpr Activity activities[] = {
      {"DailyFFRwd", HandOver<&M::DailyFestivalFightRwdProfile>},
      {"SumFFRwd", HandOver<&M::SumFestivalFightRwdProfile>},
      {"BigFightRwd", HandOver<&M::BigFightRwdProfile>},
      {"DailyConsume", HandOver<&M::DailyConsumeRwdProfile>},
      {"SumConsume", HandOver<&M::SumConsumeRwdProfile>},
      {"DailyRecharge", HandOver<&M::DailyRechargeRwdProfile>},
      {"SumRecharge", HandOver<&M::SumRechargeRwdProfile>},
      {"DailySign", HandOver<&M::DailySignRwdProfile>},
      {"MoH", HandOver<&M::MedalOfHonorProfile>},
      {"GiftCode", HandOver<&M::GiftCodeExchangeProfile>},
  };
  const Value parts = Json::Parse(jsonContent);
  for (const Activity& activity : activities) activity.Load(parts[activity.Key]);
  for (const auto& [key, part] : parts.Entries()) {
    if (!std::ranges::count(activities, key.Text, &Activity::Key)) NotBuilt(("OAProfile, " + key.Text).c_str());
  }
}
