#include "ui/social/friends/Friend_Add.h"

#include "config/CfgDataCollection.h"
#include "config/economy/ExpCfgData.h"
#include "core/events/Messenger.h"
#include "core/time/TimeFormatter.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "ui/pages/TipsMar.h"

namespace TarnGUI {

// ---------------------------------------------------------------- opening and closing

void Friend_Add::OnCreate() {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  hasFirstRecommend = !friends->GetRecommendList().empty();  // a battle ends the pages, but not the profile
  friends->TryFirstRequestRecommend();
  // Not `WhileOpen`, since these also count while the tab is hidden.
  Messenger::AddListener("FriendRecommendUpdate", this, &Friend_Add::RefreshRecommend);
  Messenger::AddListener("FriendSearchResultUpdate", this, &Friend_Add::RefreshSearchResult);
  Messenger::AddListener("FriendMyApplyListUpdate", this, &Friend_Add::OnFriendMyApplyListUpdate);
}

void Friend_Add::OnBringIn() {
  if (recommendCountdownTime >= kPause) {
    IsRecommending = false;
    RecommendTxt = LanguageManager::GetValue("Recommend");
  }
  SearchTxt = "";
  if (scroll) scroll->SetPosition(1, 1);
  if (input) input->Ended += WhileOpen(&Friend_Add::OnEndEdit);
  if (hasFirstRecommend) RefreshRecommend();
}

// ---------------------------------------------------------------- asking for players

void Friend_Add::OnEndEdit(std::string text) {
  SearchTxt = InputFilter::Filter(InputFilter::RemoveNewline(text), 0, true);
}
void Friend_Add::OnTapSearch() {
  if (SearchTxt.GetValue().empty()) return TipsMar::Create("InputPlayerNameTip", TipsType::Warning);
  ProfileMgr::Get<FriendSysProfile>()->RequestSearch(SearchTxt);
  SearchTxt = "";
}

void Friend_Add::OnTapRecommend() {
  if (IsRecommending) return;
  IsRecommending = true;
  SearchTxt = "";
  CallEvery(&Friend_Add::RecommendFriendCountdown, 0, 1);
  ProfileMgr::Get<FriendSysProfile>()->RequestRecommend();
}
void Friend_Add::RecommendFriendCountdown() {
  using Tarn::TimeFormatter;
  if (recommendCountdownTime > 0) {
    RecommendTxt = TimeFormatter::FormatTime(recommendCountdownTime--, TimeFormatter::TimeUnitType::t1);
    return;
  }
  CancelCalls(&Friend_Add::RecommendFriendCountdown);
  IsRecommending = false;
  RecommendTxt = LanguageManager::GetValue("Recommend");
  recommendCountdownTime = kPause;
}

// ---------------------------------------------------------------- showing them

void Friend_Add::RefreshRecommend() {
  hasFirstRecommend = true;
  ShowPlayers(ProfileMgr::Get<FriendSysProfile>()->GetRecommendList(), "NoRecommendPlayer");
}
void Friend_Add::RefreshSearchResult() {
  ShowPlayers(ProfileMgr::Get<FriendSysProfile>()->GetSearchResultList(), "NoSearchFriendMsg");
}

void Friend_Add::SetRecommendReason(const Ref<FriendAddContext>& row, const Ref<PlayerFriendInfo>& player) {
  constexpr int kClose = 5;  // levels
  const int common = player->commonFriendCount;
  const int level = CfgDataCollection::Get<ExpCfgData>()->GetLevel(player->Exp);
  const bool isClose = std::abs(level - UserProfile::Inst()->Level) <= kClose;
  row->RecommendReason = common > 0 ? LanguageManager::GetValue("CommonFriend", common)
                         : isClose  ? LanguageManager::GetValue("ClosePower")
                                    : "";
}

/// Those with common friends come first, then those who are about as experienced as the player.
void Friend_Add::ShowPlayers(FriendSysProfile::Players& players, const char* emptyTip) {
  const auto user = UserProfile::Inst();
  NoResult = players.empty();
  NoResultTip = LanguageManager::GetValue(emptyTip);
  std::ranges::stable_sort(players, {}, [&](const auto& player) {
    return std::pair(-player->commonFriendCount, std::abs(player->Exp - user->Exp));
  });
  int count = 0;
  for (const auto& player : players) {
    if (player->id == user->id) continue;
    const auto row = UIBindingHelper::GetItem(count, ResultList);
    row->Fill(*player, count++);
    SetRecommendReason(row, player);
    row->RefreshState();
    row->Visible = true;
  }
  for (; count < ResultList.Count(); count++) ResultList.GetItem(count)->Visible = false;
  if (scroll) scroll->SetPosition(1, 1);
  RefreshCanAddBatch();
}

// ---------------------------------------------------------------- asking all of them

std::vector<int> Friend_Add::WhoCanBeAsked() const {
  std::vector<int> players;
  for (const auto& row : ResultList.Items()) {
    if (row->Visible && row->CanApply) players.push_back(row->playerId);
  }
  return players;
}
void Friend_Add::RefreshCanAddBatch() { CanAddBatch = !WhoCanBeAsked().empty(); }
void Friend_Add::OnFriendMyApplyListUpdate() {
  for (const auto& row : ResultList.Items()) row->RefreshState();
  RefreshCanAddBatch();
}

void Friend_Add::OnTapAddBatch() {
  if (IsRecommending) return;
  const auto players = WhoCanBeAsked();
  if (!players.empty()) {
    ProfileMgr::Get<FriendSysProfile>()->ApplyForFriendBatch(players, {this, &Friend_Add::OnAddBatchSuccess});
  }
  CanAddBatch = false;
}
void Friend_Add::OnAddBatchSuccess() {
  for (const auto& row : ResultList.Items()) {
    if (row->Visible && row->CanApply) row->ShowApplied();
  }
}

}  // namespace TarnGUI
