#include "ui/modes/online/PopPage_MatchingPage.h"

#include "app/scenes/TempData.h"
#include "config/modes/GameMode.h"
#include "core/time/TimeFormatter.h"
#include "engine/object/Clock.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/RealtimeParams.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

using Tarn::TimeFormatter;

namespace TarnGUI {

void PopPage_MatchingPage::OnCreate() { _realtimeParams = RealtimeParams::GetParams(); }

void PopPage_MatchingPage::OnBringIn() {
  if (const auto& group = RealtimePlugin::Group) ModeName = LocalizeUtils::GetGameModeName(group->GameMode());
  _matchTime = 0;
  _retryCount = 0;
  _isWaiting = true;
  _autoStart = Param.Get("AutoStart", false);
  RealtimePlugin::OnRealtimeJoinRoomFailedEvent += WhileOpen(&PopPage_MatchingPage::JoinOrCreateRoomFailed);
  RealtimePlugin::OnRealtimeCreateRoomFailedEvent += WhileOpen(&PopPage_MatchingPage::JoinOrCreateRoomFailed);
}
void PopPage_MatchingPage::OnDismiss() { _isWaiting = false; }

void PopPage_MatchingPage::Update() {
  if (!_isWaiting) return;
  if (!RealtimeClient::Rooms()->Connected()) {
    _isWaiting = false;
    HideOnceOpen();
    if (_autoStart) PageHepler::ShowDisconnectPage();  // the group's own page says it, too, and leads back
    return;
  }
  const auto group = RealtimePlugin::Group;
  if (group) MatchSuccess = group->MatchSuccess;
  CancelVisible = !MatchSuccess && RealtimePlugin::IsMasterUser();
  if (!MatchSuccess) _matchTime += Clock::Frame();
  MatchTime = LanguageManager::GetLanguageColon() + TimeFormatter::ConvertToTimeIgnoreHours(_matchTime);

  const bool isQuick = group && group->GameMode() == GameMode::REALTIME_VER_QuickMatch;
  const bool isLate = _matchTime > static_cast<float>(_realtimeParams->QuikMatchMaxTime);
  if (isQuick && isLate && !MatchSuccess) Run(QuikMatchFallback(_realtimeParams->QuikMatchFallbackMode));
}

/// Called when nobody else was found for a quick match. The player goes on waiting on the same page.
Routine PopPage_MatchingPage::QuikMatchFallback(GameMode gameMode) {
  RealtimePlugin::CancelMatch();
  RealtimePlugin::LeaveGroup();
  co_await Until([] { return !RealtimePlugin::Group; });
  RealtimeHelper::GroupAutoMatch(gameMode, RealtimeHelper::QuickMatch, {}, 0, true);
  if (!PageMgr::IsPageActice("PopPage_MatchingPage")) {
    PageMgr::ShowPopPage("PopPage_MatchingPage", {{"AutoStart", true}});
  }
}

void PopPage_MatchingPage::OnTapCancel() {
  if (_autoStart) _isWaiting = false;  // so a quick match doesn't look for a duel meanwhile
  BehindCover(RealtimeClient::CancelMatchAsync()).Then([page = Weak(this)](bool) {
    if (page) page->LeaveMatch();
  });
}
/// The server has answered the tap: the search is over, unless the battle has begun meanwhile.
void PopPage_MatchingPage::LeaveMatch() {
  if (!_autoStart) return;  // the group's own page closes this one
  const auto group = RealtimePlugin::Group;
  _isWaiting = group && group->MatchSuccess;
  if (_isWaiting) return;  // too late: the battle is about to load
  Hide();
  RealtimePlugin::LeaveGroup();
  TempData::Inst()->Pop("LastEnterMode");  // the player won't come back from a battle
}

/// The room may not be ready yet, so the client tries again a few times.
void PopPage_MatchingPage::JoinOrCreateRoomFailed(int, std::string) {
  constexpr int kMostTries = 10;
  if (++_retryCount >= kMostTries) return RealtimeClient::Disconnect();
  const auto rooms = RealtimeClient::Rooms();
  std::string address, room;
  int port = 0;
  if (!MatchSuccess || !rooms->Connected() || rooms->Current) return;
  if (!RealtimePlugin::HasUnfinishedBattle(address, port, room)) return;
  if (RealtimePlugin::MasterServerAddress().find(address) != std::string::npos) RealtimePlugin::JoinOrCreateRoom(room);
}

}  // namespace TarnGUI
