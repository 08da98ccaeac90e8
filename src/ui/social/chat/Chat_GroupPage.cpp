#include "ui/social/chat/Chat_GroupPage.h"

#include "net/realtime/RealtimeHelper.h"
#include "text/LanguageManager.h"
#include "ui/pages/PageHepler.h"
#include "ui/pages/PageMgr.h"

namespace TarnGUI {

void Chat_GroupPage::OnBringIn() { NotBuilt("RealtimeHelper.SubscribeGroupList"); }
void Chat_GroupPage::UpdateRealyMsg() { NotBuilt("RealtimePlugin.DisplayGroupList"); }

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
