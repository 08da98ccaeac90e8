#include "ui/social/chat/Chat_GroupPage.h"

#include "engine/object/Clock.h"
#include "messaging/FriendSysProfile.h"
#include "net/realtime/RealtimeClient.h"
#include "net/realtime/RealtimeHelper.h"
#include "net/realtime/RealtimePlugin.h"
#include "server/player/ProfileMgr.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"
#include "ui/social/lists/FakeGroupMgr.h"

namespace TarnGUI {

void Chat_GroupPage::OnCreate() {
  Chat_Abstract::OnCreate();
  RealtimePlugin::OnGroupListUpdateEvent += {this, &Chat_GroupPage::UpdateMsg};
}
void Chat_GroupPage::OnBringIn() {
  RealtimeHelper::SubscribeGroupList();
  _pause.Reset();
  _nextAttempt = Clock::Real() + _pause.Next();
  CallWhileOpen(&Chat_GroupPage::StayInformed, kPause, kPause);
}
void Chat_GroupPage::StayInformed() {
  const auto rooms = RealtimeClient::Rooms();
  if (rooms->Connected()) _pause.Reset();
  if (!rooms->Idle() || Clock::Real() < _nextAttempt) return;
  _nextAttempt = Clock::Real() + _pause.Next();
  RealtimeHelper::SubscribeGroupList();
}
bool Chat_GroupPage::IsComplete() const { return RealtimePlugin::KnowsGroups; }

void Chat_GroupPage::UpdateRealyMsg(int& index) {
  for (const DisplayGroup& group : RealtimePlugin::DisplayGroupList) {
    if (ProfileMgr::Get<FriendSysProfile>()->IsInBlackList(group.CreatId)) continue;
    static_cast<FakeGroupMgr&>(*FakeMgr).AddFakeItem(index++, group);
  }
}

/// Groups come and go all the time. The list only scrolls to a new one, so that nobody taps the wrong group because the
/// rows have moved.
bool Chat_GroupPage::HasNews() {
  std::set<std::string> groups;
  for (const DisplayGroup& group : RealtimePlugin::DisplayGroupList) groups.insert(group.GroupId);
  const auto known = std::exchange(_known, groups);
  return !groups.empty() && !known.contains(RealtimePlugin::DisplayGroupList.back().GroupId);
}

void Chat_GroupPage::Update() {
  Chat_Abstract::Update();
  ButtonText = LanguageManager::GetValue(RealtimeHelper::IsInGroup() ? "BackToRoom" : "CreatGroup");
}

void Chat_GroupPage::OnTapCreate() {
  if (RealtimeHelper::IsInGroup()) return void(PageMgr::ShowBasePage("GroupRoomPage"));
  RealtimeHelper::GroupAutoMatch().Then([](const GroupResult& result) {
    if (!result.Success) return PageHepler::ShowDisconnectPage();
    PageMgr::ShowBasePage("GroupRoomPage");
  });
}

}  // namespace TarnGUI
