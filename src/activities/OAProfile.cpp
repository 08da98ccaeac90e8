#include "activities/OAProfile.h"

#include "activities/BulletinProfile.h"
#include "activities/DailyPeriodRwdProfile.h"
#include "activities/DailySignRwdProfile.h"
#include "activities/FestivalExchangeProfile.h"
#include "activities/FestivalLoginRwdProfile.h"
#include "activities/GiftCodeExchangeProfile.h"
#include "activities/GrowFundProfile.h"
#include "activities/OARewardTaskProfile.h"
#include "activities/ShareRwdProfile.h"
#include "activities/TeamCarnivalProfile.h"
#include "engine/asset/Json.h"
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
      {"Bulletin", [](const Value& part) { M::BulletinProfile()->LoadProfile(part.Items()); }},
      {"DailyPeriod", HandOver<&M::DailyPeriodRwdProfile>},
      {"DailyShare", HandOver<&M::DailyShareProfile>},
      {"FestivalShare", HandOver<&M::FestivalShareProfile>},
      {"GiftCode", HandOver<&M::GiftCodeExchangeProfile>},
      {"FesExc", HandOver<&M::FestivalExchangeProfile>},
      {"FestivalLogin", HandOver<&M::FestivalLoginRwdProfile>},
      {"DailyFFRwd", HandOver<&M::DailyFestivalFightRwdProfile>},
      {"SumFFRwd", HandOver<&M::SumFestivalFightRwdProfile>},
      {"BigFightRwd", HandOver<&M::BigFightRwdProfile>},
      {"DailyConsume", HandOver<&M::DailyConsumeRwdProfile>},
      {"SumConsume", HandOver<&M::SumConsumeRwdProfile>},
      {"DailyRecharge", HandOver<&M::DailyRechargeRwdProfile>},
      {"SumRecharge", HandOver<&M::SumRechargeRwdProfile>},
      {"DailySign", HandOver<&M::DailySignRwdProfile>},
      {"GrowFund", HandOver<&M::GrowFundProfile>},
      {"TeCa", HandOver<&M::TeamCarnivalProfile>},
      {"MoH", HandOver<&M::MedalOfHonorProfile>},
  };
  const Value parts = Json::Parse(jsonContent);
  for (const Activity& activity : activities) activity.Load(parts[activity.Key]);
}
