#include "ui/social/ranks/PlayerBoards.h"

#include "activities/SeasonProfile.h"
#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/time/TimeFormatter.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalNumbers.h"
#include "text/LocalizeUtils.h"
#include "ui/UIDataUtils.h"
#include "ui/pages/BubbleManager.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

constexpr int kMedalPlaces = 3;

// ---------------------------------------------------------------- a row

void TotalMedalItem::AvatarClick() {
  if (IsMy) return;
  BubbleManager::Inst()->Show("RankPlayerBubble", BubbleDirection::Right,
                              PageParam::Hash("playerId", playerId, "userAlias", alias, "teamId", teamId));
}

// ---------------------------------------------------------------- what both rankings do

void PlayerBoard::OnBringIn() {
  const auto user = UserProfile::Inst();
  Avatar = user->UserAvatar();
  Level = user->Level;
  Name = user->UserAlias;
  MedalNum = OwnMedals();
  GetListInfo();
  if (scroll) scroll->SetPosition(1, 1);
}
void PlayerBoard::GetListInfo() { Load(Method()); }
void PlayerBoard::OnNewPeriod() {
  BubbleManager::HideLastBubble();
  OnBringIn();
}

/// Reads the players, sorted by rank. Entries without an id are damaged, and left out.
static std::vector<Leaderboard> ReadPlayers(const Value& list) {
  std::vector<Leaderboard> players;
  for (const Value& entry : list.Items()) {
    const Dictionary& from = entry.Entries();
    const auto text = [&](const char* key) { return InputFilter::FromOthers(from[key].Text()); };
    if (from.GetInt("id") == 0) continue;
    players.push_back({.id = from.GetInt("id"),
                       .teamId = from.GetInt("TeamId"),
                       .userAlias = text("UserAlias"),
                       .userAvatar = text("UserAvatar"),
                       .rank = from.GetInt("Rank"),
                       .medal = from.GetInt("VSPoint"),
                       .exp = from.GetInt("Exp")});
  }
  std::ranges::stable_sort(players, {}, &Leaderboard::rank);
  return players;
}

void PlayerBoard::Read(const Dictionary& reply) {
  const auto players = ReadPlayers(reply["TopPlayers"]);
  if (!players.empty()) ShowPlayers(players);  // else the last ranking stays, also when a season begins
}

void PlayerBoard::ShowPlayers(const std::vector<Leaderboard>& players) {
  int count = 0, ownRank = 0;
  for (const Leaderboard& player : players) {
    const auto row = UIBindingHelper::GetItem(count, ItemList);
    row->IsMy = player.id == UserProfile::Inst()->id;
    if (row->IsMy) ownRank = player.rank;
    row->BgIcon = UIDataUtils::GetListItemBgIcon(count++, row->IsMy);
    row->IsFront = player.rank <= kMedalPlaces;
    row->RankIcon = UIDataUtils::GetRankIcon(player.rank);
    row->RankNum = player.rank;
    row->MedalImage = MedalIcon();
    row->MedalNum = LocalNumbers::Text(player.medal);
    row->Name = row->alias = player.userAlias;
    row->Level = CfgDataCollection::Get<ExpCfgData>()->GetLevel(player.exp);
    row->Avatar = player.userAvatar;
    row->playerId = player.id;
    row->teamId = player.teamId;
    row->IsOut = true;
  }
  SetMyRank(ownRank);
  if (loopItemWrapper) loopItemWrapper->SetMaxIndex(count);
  for (; count < ItemList.Count(); count++) ItemList.GetItem(count)->IsOut = false;
}

void PlayerBoard::SetMyRank(int rank) {
  IsFront = rank > 0 && rank <= kMedalPlaces;
  if (IsFront) {
    RankIcon = UIDataUtils::GetRankIcon(rank);
  } else {
    MyRank = rank == 0 ? LanguageManager::GetValue("NotListed") : LocalNumbers::Text(rank);
  }
}

// ---------------------------------------------------------------- all time

const char* TotalMedalPage::Method() const { return "GetTopPlayers"; }
int TotalMedalPage::OwnMedals() const { return UserProfile::Inst()->VSPoint; }
const char* TotalMedalPage::MedalIcon() const { return "Icon_Medal_01"; }

// ---------------------------------------------------------------- this season

const char* TopPlayerPage::Method() const { return "GetSeasonTopPlayers"; }
int TopPlayerPage::OwnMedals() const { return ProfileMgr::Get<SeasonProfile>()->SeasonVSPoint; }
const char* TopPlayerPage::MedalIcon() const { return "Icon_Medal_02"; }

void TopPlayerPage::OnBringIn() {
  const auto season = ProfileMgr::Get<SeasonProfile>();
  SeasonTime = LocalizeUtils::GetSeasonTime(season->StartAt);
  LastSeasonTime = LocalizeUtils::GetSeasonTime(season->LastSeasonStartAt);
  CallWhileOpen(&TopPlayerPage::SetLimitTime, 0, 1);
  PlayerBoard::OnBringIn();
}

std::string TopPlayerPage::TimeLeft() {
  using Tarn::TimeFormatter;
  const double left = ProfileMgr::Get<SeasonProfile>()->SeasonLeftTime();
  return LanguageManager::GetAddColonValue("SeasonExpireIn", AppendPos::Rear) + "<color=#93BFF4FF>" +
         TimeFormatter::FormatTime(left, TimeFormatter::TimeUnitType::t3) + "</color>";
}
void TopPlayerPage::SetLimitTime() {
  SeasonLeftTime = TimeLeft();
  HasReward = ProfileMgr::Get<SeasonProfile>()->HasSeasonReward();
}

void TopPlayerPage::Read(const Dictionary& reply) {
  PlayerBoard::Read(reply);
  const auto best = ReadPlayers(reply["LastTopPlayers"]);
  const std::pair<Property<std::string>*, Property<int>*> places[] = {
      {&FirstName, &FirstNum}, {&SecondName, &SecondNum}, {&ThirdName, &ThirdNum}};
  for (size_t i = 0; i < std::min(best.size(), std::size(places)); i++) {
    *places[i].first = best[i].userAlias;
    *places[i].second = best[i].medal;
  }
}

void TopPlayerPage::DetailInfo() { PageMgr::ShowPopPage("PopPage_TopPlayerInfo"); }
void TopPlayerPage::ClickReward() { ProfileMgr::Get<SeasonProfile>()->ReceiveSeasonReward(); }

}  // namespace TarnGUI
