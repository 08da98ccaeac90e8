#include "activities/OAProfile.h"

#include "activities/BulletinProfile.h"
#include "activities/DailyPeriodRwdProfile.h"
#include "activities/DailySignRwdProfile.h"
#include "activities/FestivalExchangeProfile.h"
#include "activities/FestivalLoginRwdProfile.h"
#include "activities/GiftCodeExchangeProfile.h"
#include "activities/GrowFundProfile.h"
#include "activities/MedalOfHonorProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "activities/ShareRwdProfile.h"
#include "activities/TeamCarnivalProfile.h"
#include "engine/asset/Json.h"
#include "server/player/ProfileMgr.h"

namespace Tarn {

/// An activity that the text doesn't name has nothing of the player.
template <class Profile>
static void HandOver(const Value& part) {
  ProfileMgr::Get<Profile>()->LoadProfile(part.Entries());
}

void OAProfile::Load(const std::string& jsonContent) {
  struct Activity {
    const char* Key;
    void (*Load)(const Value& part);
  };
  static constexpr Activity activities[] = {
      {"Bulletin", [](const Value& part) { ProfileMgr::Get<BulletinProfile>()->LoadProfile(part.Items()); }},
      {"DailyPeriod", HandOver<DailyPeriodRwdProfile>},
      {"DailyShare", HandOver<DailyShareProfile>},
      {"FestivalShare", HandOver<FestivalShareProfile>},
      {"GiftCode", HandOver<GiftCodeExchangeProfile>},
      {"FesExc", HandOver<FestivalExchangeProfile>},
      {"FestivalLogin", HandOver<FestivalLoginRwdProfile>},
      {"DailyFFRwd", HandOver<DailyFestivalFightRwdProfile>},
      {"SumFFRwd", HandOver<SumFestivalFightRwdProfile>},
      {"BigFightRwd", HandOver<BigFightRwdProfile>},
      {"DailyConsume", HandOver<DailyConsumeRwdProfile>},
      {"SumConsume", HandOver<SumConsumeRwdProfile>},
      {"DailyRecharge", HandOver<DailyRechargeRwdProfile>},
      {"SumRecharge", HandOver<SumRechargeRwdProfile>},
      {"DailySign", HandOver<DailySignRwdProfile>},
      {"GrowFund", HandOver<GrowFundProfile>},
      {"TeCa", HandOver<TeamCarnivalProfile>},
      {"MoH", HandOver<MedalOfHonorProfile>},
  };
  const Value parts = Json::Parse(jsonContent);
  for (const Activity& activity : activities) activity.Load(parts[activity.Key]);
}

}  // namespace Tarn
