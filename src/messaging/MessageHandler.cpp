#include "messaging/MessageHandler.h"

#include "config/modes/GameMode.h"
#include "core/SGData.h"
#include "core/data/ToStringExt.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"
#include "engine/text/Text.h"
#include "messaging/AV.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/MessageKind.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/RealtimePlugin.h"
#include "profiles/goods/VipProfile.h"
#include "server/calls/Client.h"
#include "server/player/ProfileMgr.h"
#include "server/player/StoredSettingsWithKeyWrapper.h"
#include "server/player/UserProfile.h"

using Tarn::DataScope, Tarn::SGData;

void MessageHandler::Construct() {
  Owner().Name = "MessageHandler";
  KeepAcrossScenes(&Owner());
  const auto make = [&]<class T>(Ref<T>& handler) { handler = &Owner().Add<T>(); };
  make(GlobalChatMessageHandler);
  make(TeamMessageHandler);
  make(FriendChatMessageHandler);
  make(UserMessageHandler);
  make(CmdMessageHandler);
  make(BattleInviteMessageHandler);
  make(GroupBattleMessageHandler);
  make(LuckyChestMessageHandler);
  AV::OnMessageReceived += {this, &MessageHandler::ProcessMessage};
}

// ---------------------------------------------------------------- what has come

/// Whether the message is a line of a chat. The chat's record knows which lines it has, and reads them again at the
/// next login.
static bool IsLine(const TypedMessage& message) {
  constexpr int kinds[] = {MessageKind::WorldChat, MessageKind::FriendChat, MessageKind::TeamChat,
                           MessageKind::TeamAction};
  return std::ranges::count(kinds, message.Kind()) > 0;
}

void MessageHandler::ProcessMessage(const Ref<TypedMessage>& message) {
  if (!message) return;
  MeetPlayer();
  if (Knows(message->Id)) return;
  if (ShowLog) Log::Info("ProcessMessage : " + ToStringExt(ToValue(message)));
  const bool isGenuine = IsGenuine(*message);
  const bool isOfTeam = message->Kind() == MessageKind::TeamChat || message->Kind() == MessageKind::TeamAction;
  // A new member hears his team before his client knows which one it is. Such a message doesn't count as known, since
  // it is read again later.
  const bool isEarly = isOfTeam && message->ConversationId != ProfileMgr::Get<TeamProfile>()->TeamConvId;
  const bool isKnownToRecord = isGenuine && IsLine(*message);
  if (!isEarly && !isKnownToRecord && !message->Id.empty()) AllMessageDbId.insert(message->Id);
  if (!isGenuine) {
    return Log::Warning(Format("A message of the kind {0} comes from who may not send it.", message->Kind()));
  }
  switch (message->Kind()) {
    case MessageKind::WorldChat:
      return GlobalChatMessageHandler->Process(message.As<GlobalChatMessage>());
    case MessageKind::GroupBattle:
      return GroupBattleMessageHandler->Process(message.As<GroupBattleMessage>());
    case MessageKind::FriendChat:
      return FriendChatMessageHandler->Process(message.As<FriendChatMessage>());
    case MessageKind::TeamChat:
      return TeamMessageHandler->ProcessChatMessage(message.As<TeamChatMessage>());
    case MessageKind::UserAction:
      return UserMessageHandler->ProcessActionMessage(message.As<TeamActionMessage>());
    case MessageKind::TeamAction:
      return TeamMessageHandler->ProcessActionMessage(message.As<TeamActionMessage>());
    case MessageKind::CommandPart:
      return CmdMessageHandler->ProcessSubCmdMessage(message.As<SubCmdTextMessage>());
    case MessageKind::Command:
      return CmdMessageHandler->ProcessCmdMessage(message.As<CmdTextMessage>());
    case MessageKind::BattleInvite:
      return BattleInviteMessageHandler->ProcessInviteMessage(message.As<BattleInviteMessage>());
    case MessageKind::LuckyChest:
      return LuckyChestMessageHandler->ProcessLuckyChestMessage(message.As<LuckyChestMessage>());
  }
}

void MessageHandler::ProcessMessages(const std::vector<Ref<TypedMessage>>& messages) {
  for (const auto& message : messages) {
    const bool isNews = message->Kind() == MessageKind::LuckyChest || message->Kind() == MessageKind::GroupBattle;
    if (!isNews) ProcessMessage(message);
  }
}

void MessageHandler::ReadHistory(const std::string& convId, const MessageClient::Part& part) {
  AV::GetHistoryMessage(convId, part, [handler = Weak(this)](const MessageClient::Messages& messages) {
    if (handler) handler->ProcessMessages(messages);  // else the program ends
  });
}
void MessageHandler::GetHistoryMsgs(const std::string& convId, const std::string& lastId, int limit) {
  ReadHistory(convId, {.Limit = limit, .Until = lastId});
}
void MessageHandler::GetTeamHistoryMsgs(const std::string& convId, int64_t since) {
  constexpr int kPage = 20;
  ReadHistory(convId, {.Limit = kPage, .Until = "", .Since = since});
}

bool MessageHandler::Knows(const std::string& messageId) const { return AllMessageDbId.contains(messageId); }

bool MessageHandler::IsGenuine(const TypedMessage& message) {
  const std::string& place = message.ConversationId;
  const bool isServer = message.SentBy.empty();
  const bool inWorld = place == GlobalChatMessageHandler::CurrentConvId;
  const bool inTeam = place == ProfileMgr::Get<TeamProfile>()->TeamConvId;
  const auto isFrom = [&](int sender) { return isServer || message.SentBy == AV::GetClientId(sender); };
  const auto isHisOwn = [&] { return isFrom(static_cast<const ChatMessage&>(message).SenderId); };
  switch (message.Kind()) {
    case MessageKind::Command:
    case MessageKind::CommandPart:
      return isServer && place == SystemConvId;
    case MessageKind::UserAction:
    case MessageKind::BattleInvite:
      return isServer;
    case MessageKind::TeamAction:
      return isServer && inTeam;
    case MessageKind::LuckyChest:
      return inWorld || (isServer && place == SystemConvId);
    case MessageKind::GroupBattle:
      return inWorld && isFrom(static_cast<const GroupBattleMessage&>(message).SenderId);
    case MessageKind::WorldChat:
      return inWorld && isHisOwn();
    case MessageKind::TeamChat:
      return inTeam && isHisOwn();
    case MessageKind::FriendChat:  // somebody may have become a friend before this client knows
      return !inWorld && !inTeam && place != SystemConvId && isHisOwn();
  }
  return true;  // nobody does anything with it
}

// ---------------------------------------------------------------- another player, and each frame

void MessageHandler::MeetPlayer() {
  const int player = UserProfile::Inst()->id;
  if (std::exchange(_player, player) == player) return;
  CmdMessageHandler->Clear();
  BattleInviteMessageHandler->Clear();
}

void MessageHandler::Update() {
  constexpr double kInterval = 0.5;
  if (!AV::Connected()) {
    GlobalChatMessageHandler->Miss();
    TeamMessageHandler->Miss();
    return FriendChatMessageHandler->Miss();
  }
  if (Clock::Game() - _lastUpdateTime <= kInterval) return;
  _lastUpdateTime = Clock::Game();
  MeetPlayer();
  GlobalChatMessageHandler->OnUpdate();
  TeamMessageHandler->OnUpdate();
  FriendChatMessageHandler->OnUpdate();
  CmdMessageHandler->OnUpdate();
  BattleInviteMessageHandler->OnUpdate();
  GroupBattleMessageHandler->OnUpdate();
}

void MessageHandler::Clear() {
  if (!Exist()) return;
  Inst()->TeamMessageHandler->Clear();
  Inst()->FriendChatMessageHandler->Clear();
  Inst()->GlobalChatMessageHandler->Clear();
}

void MessageHandler::UpdateSetting(const Dictionary& reply) {
  if (const Value* world = reply.Find("ChatRoomConvId")) GlobalChatMessageHandler::CurrentConvId = world->Text();
  if (const Value* system = reply.Find("SysConvId")) SystemConvId = system->Text();
}

void MessageHandler::Start() { Run(Subscribe()); }
Routine MessageHandler::Subscribe() {
  for (int last = 0;; last = UserProfile::Inst()->id) {
    co_await Until([=] {
      const int id = UserProfile::Inst()->id;  // 0 while nobody is logged in
      return AV::Connected() && id != 0 && id != last;
    });
    SubscribeSysConv();
  }
}
void MessageHandler::SubscribeSysConv() {
  static constexpr const char* kDone = "SubscribeSysConv";
  if (SystemConvId.empty() || ProfileMgr::Prefs().GetBool(kDone)) return;
  Client::RequestWithoutMask("SubscribeSysConv", {SystemConvId, UserProfile::Inst()->id})
      .Then([](const JsonRPCResult& result) {
        if (result.Success()) ProfileMgr::Prefs().SetBool(kDone, true);
      });
}

// ---------------------------------------------------------------- what the player says

/// Lets the chat show a line anew that couldn't be sent, and now looks different.
static Action<> Tell(const char* event) {
  return [=] { Messenger::Broadcast(event); };
}
/// Tasks count these once the chat page closes.
static void CountLine(const char* counter) {
  SGData::Put(counter, SGData::GetInt(counter, 0, DataScope::Game) + 1, DataScope::Game);
}

void MessageHandler::SendTeamChatMsg(const std::string& text, int senderId, const std::string& senderAlias,
                                     const std::string& senderAvatar, const std::string& teamName,
                                     const std::string& teamAvatar) {
  const auto message = New<TeamChatMessage>();
  message->TextContent = text;
  message->SenderId = senderId;
  message->SenderAlias = senderAlias;
  message->SenderAvatar = senderAvatar;
  message->SenderTeamId = UserProfile::Inst()->TeamId;
  message->SenderTeamName = teamName;
  message->SenderTeamAvatar = teamAvatar;
  message->IsVip = ProfileMgr::Get<VipProfile>()->IsVip();
  message->MsgSN = Clock::Local().Ticks;
  ProcessMessage(AV::SendChatMessage(message, ProfileMgr::Get<TeamProfile>()->TeamConvId, Tell("UpdateTeamMsg")));
  CountLine("@sendTeamMsgCount");
}

void MessageHandler::SendFriendChatMsg(const std::string& text, int friendId) {
  const auto receiver = ProfileMgr::Get<FriendSysProfile>()->GetFriendInfo(friendId);
  if (!receiver) return;
  const auto user = UserProfile::Inst();
  const auto message = New<FriendChatMessage>();
  message->TextContent = text;
  message->SenderId = user->id;
  message->SenderAlias = user->UserAlias;
  message->SenderAvatar = user->UserAvatar();
  message->SenderTeamId = user->TeamId;
  if (user->InTeam()) {  // the record keeps the last one
    message->SenderTeamName = ProfileMgr::Get<TeamProfile>()->TeamName;
    message->SenderTeamAvatar = ProfileMgr::Get<TeamProfile>()->TeamAvatar;
  }
  message->IsVip = ProfileMgr::Get<VipProfile>()->IsVip();
  message->MsgSN = Clock::Local().Ticks;
  ProcessMessage(AV::SendChatMessage(message, receiver->convId, Tell("UpdateFriendMsg")));
  CountLine("@sendFriendMsgCount");
}

void MessageHandler::SendBattleInviteMsg(const std::string& groupId, int position,
                                         const std::vector<int>& alternativePositions, GameMode gameMode, int toId) {
  const std::string server = RealtimePlugin::MasterServerAddress();
  // An empty list would be a choice among no seats.
  const Value others = alternativePositions.empty() ? Value() : ToValue(alternativePositions);
  Client::Request("SendBattleInviteMsg",
                  {server.substr(0, server.find(':')), RealtimePlugin::GroupLobbyName, groupId, position, others,
                   static_cast<int>(gameMode), UserProfile::Inst()->UserAlias, AV::ClientId(), toId});
}

void MessageHandler::SendGroupBattleMsg(const std::string& groupId, const std::string& text, GameMode gameMode) {
  if (GlobalChatMessageHandler::CurrentConvId.empty()) return;
  const auto message = New<GroupBattleMessage>();
  message->TextContent = text;
  message->GroupId = groupId;
  message->SenderAlias = UserProfile::Inst()->UserAlias;
  message->LobbyName = RealtimePlugin::GroupLobbyName;
  message->GameMode = static_cast<int>(gameMode);
  message->SenderId = UserProfile::Inst()->id;
  message->SenderTeamId = UserProfile::Inst()->TeamId;
  message->MasterServer = RealtimePlugin::MasterServerAddress();
  AV::SendMessageAsync(message, GlobalChatMessageHandler::CurrentConvId);
}

void MessageHandler::SendLuckyChestMsg(const std::string& alias, int planeId, bool fromExchange) {
  const auto message = New<LuckyChestMessage>();
  message->SenderAlias = alias;
  message->LuckyPlane = planeId;
  message->FromExchange = fromExchange;
  Client::Tell("SendLuckyChestMsg", {message->ToJson()});
  if (!GlobalChatMessageHandler::CurrentConvId.empty()) {
    AV::SendMessageAsync(message, GlobalChatMessageHandler::CurrentConvId);
  }
}
