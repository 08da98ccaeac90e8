#include "messaging/handlers/NewsHandlers.h"

#include "core/events/Messenger.h"
#include "engine/asset/Json.h"
#include "engine/type/Log.h"
#include "messaging/FriendSysProfile.h"
#include "net/realtime/RealtimePlugin.h"
#include "net/realtime/group/RealtimeParams.h"
#include "server/player/ProfileMgr.h"
#include "text/InputFilter.h"
#include "text/LanguageManager.h"
#include "text/LocalizeUtils.h"
#include "ui/pages/TipsMar.h"

// ---------------------------------------------------------------- invitations

const std::vector<Ref<BattleInviteMessage>>& BattleInviteMessageHandler::Msgs() const { return _messages; }

void BattleInviteMessageHandler::ProcessInviteMessage(const Ref<BattleInviteMessage>& message) {
  if (message->LobbyName != RealtimePlugin::GroupLobbyName) return;
  // A friend's newer one takes the place of his last. Who calls again and again is heard once.
  constexpr int64_t kPause = 10'000;
  const auto last =
      std::ranges::find(_messages, message->SenderAlias, [](const auto& other) { return other->SenderAlias; });
  const bool isRepeated = last != _messages.end() && message->ServerTimestamp - (*last)->ServerTimestamp < kPause;
  if (last != _messages.end()) _messages.erase(last);
  _messages.push_back(message);
  _hasNewMessage = true;
  if (isRepeated) return;
  // The friend waits, and a dot at the mail may have been there for days.
  const std::string mode = LocalizeUtils::GetGameModeName(static_cast<GameMode>(message->GameMode));
  TipsMar::Create(InputFilter::FromOthers(message->SenderAlias) + " " + LanguageManager::GetValue("InvitesYou", mode));
}
void BattleInviteMessageHandler::OnUpdate() {
  if (std::exchange(_hasNewMessage, false)) Messenger::Broadcast("MSG_HasNewMessager");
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
  const bool isNewer = !_last || message->ServerTimestamp > _last->ServerTimestamp;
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
