#include "activities/SeasonProfile.h"

#include "config/CfgFields.h"
#include "core/time/TimeManager.h"
#include "platform/GameAnalysis.h"
#include "server/calls/ChestRewardResponseItem.h"
#include "server/calls/Client.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

using GA::GameAnalysis;
using Tarn::TimeManager;

void SeasonProfile::LoadSeasonTime(const Dictionary& reply) {
  const Value& season = reply["SeasonTime"];
  if (season.Kind() != ValueKind::Dictionary) return;
  constexpr double kSeason = 14 * TimeManager::SecondsPerDay, kZone = TimeManager::PRCZoneOffsetSeconds;
  const std::string startAt = CfgFields(season).Need("startAt").Text(), endAt = CfgFields(season).Need("endAt").Text();
  const double start = DateTime::Parse(startAt).ToUnix(), end = DateTime::Parse(endAt).ToUnix();
  StartAt = startAt;
  EndAt = endAt;
  StartAtUnixTime = start - kZone;
  EndAtUnixTime = end - kZone;
  LastSeasonStartAt = DateTime::FromUnix(start - kSeason).ToString("yyyy-MM-dd HH:mm:ss");
}
double SeasonProfile::SeasonLeftTime() const { return EndAtUnixTime - TimeManager::Inst()->ServerTimestamp(); }

void SeasonProfile::Receive(int SeasonProfile::*reward, const char* key, const char* method, void (*report)(int)) {
  const int diamonds = this->*reward;
  if (diamonds <= 0) return;
  this->*reward = 0;
  Client::Request(method).Then([=, self = Ref(this)](const JsonRPCResult& reply) {
    if (!reply.Success()) {
      if (!reply.Has(key)) (*self).*reward = diamonds;
      return;
    }
    report(diamonds);
    const std::vector<ChestRewardResponseItem> rewards{{.resId = "diamond", .amount = diamonds}};
    PageMgr::ShowPopPage("PopPage_ShowReward", PageParam::Hash("rewardList", rewards));
  });
}
void SeasonProfile::ReceiveSeasonReward() {
  Receive(&SeasonProfile::SeasonReward, "SeasonReward", "ReceivePlayerSeasonReward",
          &GameAnalysis::GA_ReceiveSingleBox);
}
void SeasonProfile::ReceiveTeamSeasonReward() {
  Receive(&SeasonProfile::TeamSeasonReward, "TeamSeasonReward", "ReceiveTeamSeasonReward",
          &GameAnalysis::GA_ReceiveTeamSeasonReward);
}
