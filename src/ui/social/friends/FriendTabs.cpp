#include "ui/social/friends/FriendTabs.h"

#include "core/events/Messenger.h"
#include "messaging/FriendSysProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageHepler.h"

namespace TarnGUI {

// ---------------------------------------------------------------- what they share

void FriendListTab::OnBringIn() {
  Refresh();
  Messenger::AddListener(UpdateEvent(), WhileOpen(&FriendListTab::Refresh));
  if (scroll) scroll->SetPosition(1, 1);
}

/// False when the list is empty.
template <class Row>
static bool FillRows(Collection<Row>& rows, FriendSysProfile::Players& players) {
  std::ranges::stable_sort(players, std::greater(), [](const auto& player) { return player->Medal; });
  int count = 0;
  for (const auto& player : players) {
    const auto row = UIBindingHelper::GetItem(count, rows);
    row->Fill(*player, count++);
    if constexpr (requires { row->Visible; }) row->Visible = true;
  }
  PageHepler::RemoveMoreoutItem(count, rows);
  return count > 0;
}

// ---------------------------------------------------------------- friends and applications

const char* Friend_My::UpdateEvent() const { return "FriendMyListUpdate"; }
void Friend_My::Refresh() { NoFriend = !FillRows(FriendList, ProfileMgr::Get<FriendSysProfile>()->GetFriendList()); }

const char* Friend_Apply::UpdateEvent() const { return "FriendOthersApplyListUpdate"; }
void Friend_Apply::Refresh() {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  auto players = friends->GetOthersApplyList();
  std::erase_if(players, [&](const auto& player) { return friends->IsFriend(player->id); });
  NoApply = !FillRows(ApplyList, players);
}

// ---------------------------------------------------------------- players met in battles

const char* Friend_Match::UpdateEvent() const { return "FriendMatchUpdate"; }
void Friend_Match::OnBringIn() {
  FriendListTab::OnBringIn();
  if (!std::exchange(isRequestRecentMatchList, true)) ProfileMgr::Get<FriendSysProfile>()->RequestRecentMatchList();
}

static std::string ReasonFor(const PlayerFriendInfo& player) {
  constexpr int kClose = 5;  // medals
  if (player.commonFriendCount > 0) return LanguageManager::GetValue("CommonFriend", player.commonFriendCount);
  const bool isClose = std::abs(player.Medal - UserProfile::Inst()->VSPoint) < kClose;
  return LanguageManager::GetValue(isClose ? "ClosePower" : "CloseTime");
}
void Friend_Match::Refresh() {
  auto& players = ProfileMgr::Get<FriendSysProfile>()->GetRecentMatchList();
  NoMatch = !FillRows(MatchList, players) && isRequestRecentMatchList;  // before, nobody knows whom he has met
  for (size_t i = 0; i < players.size(); i++) {
    const auto row = MatchList.GetItem(static_cast<int>(i));
    row->RecommendReason = ReasonFor(*players[i]);
    row->RefreshState();
  }
}

// ---------------------------------------------------------------- blocked players

const char* Friend_Black::UpdateEvent() const { return "FriendBlackUpdate"; }
void Friend_Black::Refresh() { NoBlack = !FillRows(BlackList, ProfileMgr::Get<FriendSysProfile>()->GetBlackList()); }

}  // namespace TarnGUI
