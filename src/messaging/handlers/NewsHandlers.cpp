#include "messaging/handlers/NewsHandlers.h"

#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/type/Log.h"
#include "messaging/AV.h"
#include "messaging/FriendSysProfile.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/RealtimeParams.h"
#include "server/player/ProfileMgr.h"

// ---------------------------------------------------------------- invitations

const std::vector<Ref<BattleInviteMessage>>& BattleInviteMessageHandler::Msgs() const { return _messages; }

void BattleInviteMessageHandler::ProcessInviteMessage(const Ref<BattleInviteMessage>& message) {
  if (message->LobbyName != RealtimePlugin::GroupLobbyName) return;
  _messages.push_back(message);
  _hasNewMessage = true;
}
void BattleInviteMessageHandler::OnUpdate() {
  if (!std::exchange(_hasNewMessage, false)) return;
  Messenger::Broadcast("MSG_HasNewMessager");
  if (_messages.empty()) return;  // taken back by now
  // The player also gets the invitations of the days in which he was away.
  constexpr int64_t kNews = 60'000;
  const BattleInviteMessage& newest = *_messages.back();
  if (AV::GetTimestamp() - newest.ServerTimestamp > kNews) return;
  Messenger::Broadcast("InvitedToBattle", newest.SenderAlias, newest.GameMode);
}
void BattleInviteMessageHandler::DeleteMsg(const Ref<BattleInviteMessage>& message) {
  std::erase(_messages, message);
  Messenger::Broadcast("MSG_HasNewMessager");
}
void BattleInviteMessageHandler::Clear() { _messages.clear(); }

// ---------------------------------------------------------------- groups

Ref<GroupBattleMessage> GroupBattleMessageHandler::LastMsg() const { return _last; }
void GroupBattleMessageHandler::Process(const Ref<GroupBattleMessage>& message) { _new = message; }

void GroupBattleMessageHandler::OnUpdate() {
  const auto message = std::exchange(_new, nullptr);
  if (!message) return;
  const bool isInReach =
      message->MasterServer.find(RealtimeParams::GetParams()->BestServerAddress()) != std::string::npos &&
      message->LobbyName == RealtimePlugin::GroupLobbyName;
  const bool isNewer = !_last || message->IsNew || AV::IsNewer(*message, *_last);
  if (!isInReach || !isNewer || ProfileMgr::Get<FriendSysProfile>()->IsInBlackList(message->SenderId)) return;
  _last = message;
  Messenger::Broadcast("UpdateGroupBattleMsg");
}

// ---------------------------------------------------------------- luck

int LuckyChestMessageHandler::MsgCnt() const { return static_cast<int>(_messages.size()); }
void LuckyChestMessageHandler::EnqueueMsg(const Ref<LuckyChestMessage>& message) { _messages.push_back(message); }
Ref<LuckyChestMessage> LuckyChestMessageHandler::DequeueMsg() {
  if (_messages.empty()) return nullptr;
  const auto oldest = _messages.front();
  _messages.pop_front();
  return oldest;
}
void LuckyChestMessageHandler::ProcessLuckyChestMessage(const Ref<LuckyChestMessage>& message) {
  EnqueueMsg(message);
  Messenger::Broadcast("ScrollNotice");
}

void UserMessageHandler::ProcessActionMessage(const Ref<TeamActionMessage>& message) {
  Log::Info(message->Action + " " + Json::Write(message->Params));
}
