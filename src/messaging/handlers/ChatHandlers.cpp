/*
 * Collects chat messages for the world, the team and each friend, and tells pages when there are
 * new ones. An incoming message is added to a `ChatRecord`, and for the world and the team it may
 * also become the last line kept for the main page. The events aren't sent at that moment:
 * `OnUpdate` first turns to the current conversations and then broadcasts once for whatever news
 * has gathered. `Clear` drops the records, so references to their lines have to be fetched again
 * after it.
 */
#include "messaging/handlers/ChatHandlers.h"

#include "core/events/Messenger.h"
#include "messaging/AV.h"
#include "messaging/FriendSysProfile.h"
#include "messaging/MessageHandler.h"
#include "messaging/TeamProfile.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

/// Keeps a line for the main page, if it is newer and the player hasn't blocked its sender.
template <class T>
static void KeepNewest(Ref<T>& last, const Ref<T>& message, int sender) {
  // Stands before the comparison, so a blocked sender's message never displaces the line that is
  // shown. It has still been added to the record.
  if (ProfileMgr::Get<FriendSysProfile>()->IsInBlackList(sender)) return;
  // A message marked `IsNew` wins without a comparison. Others, such as older lines that are
  // loaded later, have to be newer than the one kept.
  if (!last || message->IsNew || AV::IsNewer(*message, *last)) last = message;
}

static void TellNews(ChatRecord& record, std::string_view event) {
  // The flag is cleared before the broadcast. If a listener causes more news, the flag is set
  // again and the next update tells of it.
  if (std::exchange(record.HasNews, false)) Messenger::Broadcast(event);
}

// ---------------------------------------------------------------- the world

void GlobalChatMessageHandler::Join() {
  _listens = true;
  // Forgets the last attempt, so that the next `OnUpdate` may ask for the same conversation again.
  _asked.clear();
}
const ChatLines& GlobalChatMessageHandler::Msgs() const { return _record->Lines; }
bool GlobalChatMessageHandler::IsComplete() const { return _record->IsComplete(); }
Ref<GlobalChatMessage> GlobalChatMessageHandler::LastChatMsg() const { return _last; }

void GlobalChatMessageHandler::Process(const Ref<GlobalChatMessage>& message) {
  // If the record doesn't accept the message, the last line stays as it is too.
  if (_record->Add(message)) KeepNewest(_last, message, message->SenderId);
}

void GlobalChatMessageHandler::OnUpdate() {
  if (CurrentConvId.empty()) return;
  // After a battle a page asks for the chat before the new login is through, so the player joins here. If the service
  // refuses that, the next page tries again.
  const bool isOutside = _listens && !AV::GetConversation(CurrentConvId).Joined;
  // `_asked` holds the conversation of the last attempt, so updates don't repeat the request. With
  // `_asked` empty and "A" current, "A" is asked for and remembered, and the next update finds
  // them equal. `Join` and `Miss` empty it, which allows another attempt.
  if (isOutside && std::exchange(_asked, CurrentConvId) != CurrentConvId) AV::JoinConversation(CurrentConvId);
  _record->Open(CurrentConvId);
  TellNews(*_record, "UpdateWorldMsg");
}
void GlobalChatMessageHandler::Miss() {
  _record->Miss();
  _asked.clear();
}

void GlobalChatMessageHandler::Clear() {
  _record = New<ChatRecord>();
  _last = nullptr;
  // Without a conversation `OnUpdate` does nothing until one is set again.
  CurrentConvId.clear();
}

// ---------------------------------------------------------------- the team

static std::string TeamConversation() { return ProfileMgr::Get<TeamProfile>()->TeamConvId; }

void TeamMessageHandler::Awake() {
  Messenger::AddListener("UserProfileUpdated", this, &TeamMessageHandler::OnUserProfileUpdated);
}
void TeamMessageHandler::OnUserProfileUpdated() {
  // This is how the old team's lines go away when the player leaves it.
  if (!UserProfile::Inst()->InTeam()) Clear();
}

const ChatLines& TeamMessageHandler::Msgs() const { return _record->Lines; }
bool TeamMessageHandler::IsComplete() const { return _record->IsComplete(); }
Ref<TypedMessage> TeamMessageHandler::LastMsg() const { return _last; }
int TeamMessageHandler::UnreadMsgCount() const { return _record->Unread; }

void TeamMessageHandler::GetHistoryMessage(const std::string& convId, int64_t since) { _record->Open(convId, since); }
void TeamMessageHandler::ReadMsg() { _record->MarkRead(TeamConversation()); }

void TeamMessageHandler::Add(const Ref<TypedMessage>& message, int sender) {
  if (_record->Add(message)) KeepNewest(_last, message, sender);
}
void TeamMessageHandler::ProcessChatMessage(const Ref<TeamChatMessage>& message) { Add(message, message->SenderId); }
// An action has no sender field, so 0 stands in for the id in the check of the block list.
void TeamMessageHandler::ProcessActionMessage(const Ref<TeamActionMessage>& message) { Add(message, 0); }

void TeamMessageHandler::OnUpdate() {
  // Both tests are needed: `TeamProfile` keeps the last team's conversation after the player has
  // left, and a team may have none yet.
  if (!UserProfile::Inst()->InTeam() || TeamConversation().empty()) return;
  _record->Follow(TeamConversation(), false);
  TellNews(*_record, "UpdateTeamMsg");
}

void TeamMessageHandler::Miss() { _record->Miss(); }

void TeamMessageHandler::Clear() {
  _record = New<ChatRecord>();
  _last = nullptr;
  // Sent directly, because `OnUpdate` returns early for a player without a team and pages would go
  // on showing the old lines.
  Messenger::Broadcast("UpdateTeamMsg");
}

// ---------------------------------------------------------------- friends

Ref<ChatRecord> FriendChatMessageHandler::Record(const std::string& convId) {
  // The lookup inserts an empty entry for an unknown conversation, which is filled at once.
  // Callers therefore always get a record, and the const methods use `find` so as not to create
  // any.
  auto& record = _records[convId];
  if (!record) record = New<ChatRecord>();
  return record;
}

const ChatLines& FriendChatMessageHandler::GetFriendChatMessage(const std::string& convId) {
  // The result is a reference, so the empty list has to outlive the call. Returning it early also
  // avoids a record under an empty id.
  static const ChatLines none;
  if (convId.empty()) return none;
  GetHistoryMessage(convId);
  return Record(convId)->Lines;
}
void FriendChatMessageHandler::GetHistoryMessage(const std::string& convId) { Record(convId)->Open(convId); }

bool FriendChatMessageHandler::IsComplete(const std::string& convId) const {
  const auto record = _records.find(convId);
  return record != _records.end() && record->second->IsComplete();
}

bool FriendChatMessageHandler::HasUnreadMsg() const {
  const auto friends = ProfileMgr::Get<FriendSysProfile>();
  return std::ranges::any_of(friends->GetFriendList(), [&](const auto& player) {
    // Unread messages of a blocked friend don't count here, though the overload for one
    // conversation still reports them.
    return HasUnreadMsg(player->convId) && !friends->IsInBlackList(player->id);
  });
}
bool FriendChatMessageHandler::HasUnreadMsg(const std::string& convId) const {
  const auto record = _records.find(convId);
  return record != _records.end() && record->second->Unread > 0;
}
void FriendChatMessageHandler::ReadMsg(const std::string& convId) { Record(convId)->MarkRead(convId); }

void FriendChatMessageHandler::Process(const Ref<FriendChatMessage>& message) {
  // Filed by conversation, not by sender, so both sides of a chat end up in the same record.
  Record(message->ConversationId)->Add(message);
}

void FriendChatMessageHandler::OnUpdate() {
  for (const auto& player : ProfileMgr::Get<FriendSysProfile>()->GetFriendList()) {
    // Friends without a conversation are left out, as they would all share the record of the empty
    // id.
    if (!player->convId.empty()) Record(player->convId)->Follow(player->convId, true);
  }
  // The copied `Ref`s also keep the records alive if a listener causes a `Clear` during the loop.
  const auto records = _records;  // a page that hears of news may open another one
  for (const auto& [convId, record] : records) TellNews(*record, "UpdateFriendMsg");
}

void FriendChatMessageHandler::Miss() {
  for (const auto& [convId, record] : _records) record->Miss();
}

void FriendChatMessageHandler::Clear() { _records.clear(); }
