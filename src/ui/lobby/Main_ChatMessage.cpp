#include "ui/lobby/Main_ChatMessage.h"

#include "config/modes/GameMode.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "engine/type/Log.h"
#include "messaging/MessageHandler.h"
#include "text/LocalizeUtils.h"
#include "ui/marks/MarkManager.h"
#include "ui/pages/PageMgr.h"
#include "ui/pages/PageParam.h"

namespace TarnGUI {

static int CurrentSeverTimestamp() { return static_cast<int>(Clock::Universal().ToUnix()); }

void Main_ChatMessage::Start() {
  HideArea();
  Messenger::AddListener("UpdateWorldMsg", this, &Main_ChatMessage::OnWorldMessageUpdate);
  Messenger::AddListener("UpdateTeamMsg", this, &Main_ChatMessage::OnTeamMessageUpdate);
  Messenger::AddListener("UpdateGroupBattleMsg", this, &Main_ChatMessage::OnGroupMessageUpdate);
}

// ---------------------------------------------------------------- what comes

void Main_ChatMessage::OnWorldMessageUpdate() {
  const auto message = MessageHandler::Inst()->GlobalChatMessageHandler->LastChatMsg();
  if (message) Take(message, message->SenderAlias, message->TextContent, "world");
}
void Main_ChatMessage::OnTeamMessageUpdate() {
  const auto message = MessageHandler::Inst()->TeamMessageHandler->LastMsg().As<TeamChatMessage>();
  if (message) Take(message, message->SenderAlias, message->TextContent, "team");  // not for members who join or leave
}
void Main_ChatMessage::OnGroupMessageUpdate() {
  const auto message = MessageHandler::Inst()->GroupBattleMessageHandler->LastMsg();
  if (!message) return;
  Take(message, message->SenderAlias, LocalizeUtils::GetGameModeName(GameMode(message->GameMode)), "group");
}

void Main_ChatMessage::Take(const Ref<TypedMessage>& message, const std::string& alias, const std::string& content,
                            const char* channel) {
  if (IsMsgExpire(message->ServerTimestamp)) return;
  OnMessageUpdate(LocalizeUtils::GetBroadcastChatMsg(alias, content, channel), CurrentSeverTimestamp());
}

bool Main_ChatMessage::IsMsgExpire(int64_t msgTimestamp) const {
  const int64_t sent = msgTimestamp / 1000;
  const int now = CurrentSeverTimestamp();
  const bool expired = static_cast<double>(sent) + lastMessageLife < now;
  Log::Info(Format("{0} {1} {2} expired : {3}", sent, lastMessageLife, now, expired));
  return expired;
}

void Main_ChatMessage::OnMessageUpdate(const std::string& message, int sendTime) {
  if (!MessageItems.empty() && MessageItems.front().sendTime + double(messageLife) < sendTime) MessageItems.clear();
  MessageItems.push_back({message, sendTime});
}

// ---------------------------------------------------------------- what is seen

void Main_ChatMessage::Update() {
  const double now = Clock::Game();
  if (MessageItems.empty()) {
    if (CanShow && now > lastUpdateTime + lastMessageLife) HideArea();
    return;
  }
  if (MessageItems.front().sendTime + double(lastMessageLife) < CurrentSeverTimestamp()) return MessageItems.clear();
  CanShow = true;
  if (!ChatMessage.GetValue().empty() && now <= lastUpdateTime + messageLife) return;
  ChatMessage = MessageItems.front().content;
  MessageItems.pop_front();
  lastUpdateTime = now;
}

void Main_ChatMessage::HideArea() {
  CanShow = false;
  ChatMessage = "";
}

void Main_ChatMessage::OnTapChat() {
  PageMgr::ShowBasePage("ChatPage", PageParam::Hash("useIdx", false));
  UIMark::MarkManager::InstAC()->RefreshMark("MainPage", "Chat", false);
}

}  // namespace TarnGUI
