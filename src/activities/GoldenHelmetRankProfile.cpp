#include "activities/GoldenHelmetRankProfile.h"

#include "activities/GoldenHelmetProfile.h"
#include "config/CfgDataCollection.h"
#include "config/events/GoldenHelmetCfgData.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "ui/activities/pass/Helmet_RankPage.h"
#include "ui/pages/FindPage.h"

using TarnGUI::Helmet_RankPage;

void GoldenHelmetRankPlayerInfo::SetRankScore(double rankScore) {
  constexpr double kSplit = 1e10;  // in front of it stand the level, and one digit for the ticket
  RankScore = rankScore;
  const int front = static_cast<int>(std::clamp(rankScore / kSplit, 0.0, 1e9));
  HelmetLevel = std::max(front / 10, 1);
  Ticket = front % 10;
}

const GoldenHelmetRankProfile::Ranking GoldenHelmetRankProfile::kTop{"GetGoldenHelmetTopPlayers", "#topPlayers", true,
                                                                     &Helmet_RankPage::RefreshGlobalList};
const GoldenHelmetRankProfile::Ranking GoldenHelmetRankProfile::kTeammates{"GetGoldenHelmetTeammates", "#teammates",
                                                                           false, &Helmet_RankPage::RefreshTeamList};
const GoldenHelmetRankProfile::Ranking GoldenHelmetRankProfile::kFriends{"GetGoldenHelmetFriends", "#friends", false,
                                                                         &Helmet_RankPage::RefreshFriendList};

void GoldenHelmetRankProfile::RequestGetTopPlayers() { Request(&GoldenHelmetRankProfile::_top); }
void GoldenHelmetRankProfile::RequestGetTeammates() { Request(&GoldenHelmetRankProfile::_teammates); }
void GoldenHelmetRankProfile::RequestGetFriends() { Request(&GoldenHelmetRankProfile::_friends); }

static Ref<GoldenHelmetRankPlayerInfo> ReadPlayer(const Dictionary& from) {
  const auto player = New<GoldenHelmetRankPlayerInfo>();
  player->id = from.GetInt("id");
  player->TeamId = from.GetInt("TeamId");
  player->UserAlias = InputFilter::FromOthers(from["UserAlias"].Text());
  player->Avatar = InputFilter::FromOthers(from["UserAvatar"].Text());
  player->Exp = from.GetInt("Exp");
  player->Rank = from.GetInt("#rank");
  player->SetRankScore(from.GetDouble("#rkSc"));
  return player;
}

/// The player himself: without friends he is the only one in their ranking.
static Ref<GoldenHelmetRankPlayerInfo> Myself() {
  const auto user = UserProfile::Inst();
  const auto pass = ProfileMgr::Get<GoldenHelmetProfile>();
  const auto player = New<GoldenHelmetRankPlayerInfo>();
  player->id = user->id;
  player->TeamId = user->TeamId;
  player->UserAlias = user->UserAlias;
  player->Avatar = user->UserAvatar();
  player->Exp = user->Exp;
  player->Rank = 1;
  player->HelmetLevel = CfgDataCollection::Get<GoldenHelmetCfgData>()->GetLevel(pass->GetCurrentScore());
  player->Ticket = pass->GetTicket();
  return player;
}

static GoldenHelmetRankProfile::Players ReadPlayers(const Value& from, bool isRanked) {
  GoldenHelmetRankProfile::Players players;
  for (const Value& player : from.Items()) {
    if (player.IsDictionary()) players.push_back(ReadPlayer(player.Entries()));
  }
  if (isRanked) {
    std::ranges::stable_sort(players, {}, [](const auto& player) { return player->Rank; });
    return players;
  }
  constexpr double kSteps = 10;  // steps in a point: its first decimal tells who was earlier
  std::ranges::sort(players, {},
                    [](const auto& player) { return std::pair(-std::floor(player->RankScore * kSteps), player->id); });
  int rank = 0;
  for (const auto& player : players) player->Rank = ++rank;
  return players;
}

void GoldenHelmetRankProfile::Request(Ranking GoldenHelmetRankProfile::*which) {
  Ranking& ranking = this->*which;
  const int season = ProfileMgr::Get<GoldenHelmetProfile>()->GetSeasonId();
  if (ranking.IsRequesting || season < 1) return;
  ranking.IsRequesting = true;
  Client::Request(ranking.Call, {season}).Then([which, self = Ref(this)](const JsonRPCResult& result) {
    Ranking& answered = (*self).*which;
    answered.IsRequesting = false;
    answered.IsInited = true;
    if (!result.Success()) return;
    answered.List = ReadPlayers(result[answered.Key], answered.IsRanked);
    if (answered.List.empty() && which == &GoldenHelmetRankProfile::_friends) answered.List = {Myself()};
    if (const auto page = FindOpenPage<Helmet_RankPage>()) ((*page).*answered.Show)(answered.List);
  });
}
