#include "ui/social/chat/Chat_TeamPage.h"

#include "core/events/Messenger.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"
#include "ui/pages/PageMgr.h"
#include "ui/social/lists/FakeChatMgr.h"

namespace TarnGUI {

void Chat_TeamPage::OnCreate() {
  Chat_Message::OnCreate();
  ChatInterval = Interval("TeamChatTimeLimit", 5);
  Messenger::AddListener("UpdateTeamMsg", this, &Chat_TeamPage::UpdateMsg);
}

void Chat_TeamPage::OnBringIn() {
  ShowNewest();
  const auto team = ProfileMgr::Get<TeamProfile>();
  const auto messages = MessageHandler::Inst()->TeamMessageHandler;
  messages->GetHistoryMessage(team->TeamConvId, team->GetJoinTime(UserProfile::Inst()->id) * 1000);
  messages->ReadMsg();
}

void Chat_TeamPage::UpdateRealyMsg(int& index) {
  constexpr glm::vec2 kEvent(1288, 62);
  const auto messages = MessageHandler::Inst()->TeamMessageHandler;
  for (const auto& line : messages->Msgs()) {
    if (const auto said = line.As<ChatMessage>()) {
      AddLine(said, index);
    } else {
      static_cast<FakeChatMgr&>(*FakeMgr).AddFakeItem(index++, ChatAlignment::Center, kEvent, kEvent, line);
    }
  }
  if (Owner().Active()) messages->ReadMsg();
}

bool Chat_TeamPage::IsComplete() const { return MessageHandler::Inst()->TeamMessageHandler->IsComplete(); }

void Chat_TeamPage::OnTapSend() {
  const std::string text = TextToSend();
  if (Refuse(!Online(), "OfflineTip", TipsType::Common) || Refuse(!CanSend, "messageTooOften") ||
      Refuse(text.empty(), "MessageIsNull", TipsType::Common)) {
    return;
  }
  const auto user = UserProfile::Inst();
  const auto team = ProfileMgr::Get<TeamProfile>();
  MessageHandler::Inst()->SendTeamChatMsg(text, user->id, user->UserAlias, user->UserAvatar(), team->TeamName,
                                          team->TeamAvatar);
  FinishSending();
}

void Chat_TeamPage::SearchBtn() { PageMgr::ShowBasePage("Team_SearchPage"); }

void Chat_NoTeamPage::SearchBtn() { PageMgr::ShowBasePage("Team_SearchPage"); }

}  // namespace TarnGUI
