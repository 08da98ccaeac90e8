/*
 * Ties every concrete message class to its kind number and to the keys under which its members are
 * exchanged. `RegisterMessages` makes the classes known, `Kind` tells them apart, and `Exchange`
 * goes through the fields of one message. Derived messages call the `Exchange` of their base first
 * and then add their own keys. Names chosen by players, and the texts of chat and group messages,
 * also go through `InputFilter` on the way.
 */
#include "messaging/Messages.h"

#include "config/CfgDataCollection.h"
#include "config/settings/MiscCfgData.h"
#include "messaging/MessageKind.h"
#include "text/InputFilter.h"

int GlobalChatMessage::Kind() const { return MessageKind::WorldChat; }
int TeamChatMessage::Kind() const { return MessageKind::TeamChat; }
int FriendChatMessage::Kind() const { return MessageKind::FriendChat; }
int LuckyChestMessage::Kind() const { return MessageKind::LuckyChest; }
int TeamActionMessage::Kind() const { return MessageKind::TeamAction; }
int UserActionMessage::Kind() const { return MessageKind::UserAction; }
int BattleInviteMessage::Kind() const { return MessageKind::BattleInvite; }
int GroupBattleMessage::Kind() const { return MessageKind::GroupBattle; }
int CmdTextMessage::Kind() const { return MessageKind::Command; }
int SubCmdTextMessage::Kind() const { return MessageKind::CommandPart; }

/// A text that players have chosen: it is cleaned when it comes in.
static void Name(MessageFields& fields, const char* key, std::string& name) {
  // The exchange has to come first: the filter works on what `name` holds afterwards. The other
  // way round, the old value would be cleaned and then overwritten by the raw one.
  fields(key, name);
  name = InputFilter::FromOthers(name);
}

void ChatMessage::Exchange(MessageFields& fields) {
  constexpr int kUsual = InputFilter::LongestLine;  // tables may allow more
  // The table can only raise the limit. A "ChatTextLimit" below `LongestLine` is overruled by the
  // maximum, and a missing one falls back to `LongestLine`.
  const int longest = std::max(kUsual, CfgDataCollection::Get<MiscCfgData>()->Get("ChatTextLimit", kUsual));
  // The text has no key here. It is cleaned in place, so it must already be set when `Exchange` is
  // called.
  TextContent = InputFilter::FromOthers(TextContent, longest);
  fields("_sent", Sent)("_senderId", SenderId)("_teamId", SenderTeamId)("_isVip", IsVip);
  Name(fields, "_alias", SenderAlias);
  Name(fields, "_avatar", SenderAvatar);
  Name(fields, "_teamName", SenderTeamName);
  Name(fields, "_teamAvatar", SenderTeamAvatar);
}
void SerialChatMessage::Exchange(MessageFields& fields) {
  // Brings the sender's fields and the cleaning of the text. Without this call, team and friend
  // messages would carry nothing but their serial.
  ChatMessage::Exchange(fields);
  fields("_sn", MsgSN);
}

void LuckyChestMessage::Exchange(MessageFields& fields) {
  fields("_luckyPlane", LuckyPlane)("_fromExchange", FromExchange);
  Name(fields, "_alias", SenderAlias);
}

// `UserActionMessage` inherits this, so the two kinds have the same fields and differ only in
// their number.
void TeamActionMessage::Exchange(MessageFields& fields) { fields("_action", Action)("_params", Params); }

void BattleInviteMessage::Exchange(MessageFields& fields) {
  fields("_serverAddress", ServerAddress)("_gameMode", GameMode)("_lobbyName", LobbyName)("_position", Position);
  fields("_groupId", GroupId)("_clientId", SenderClientId)("_alternativePositions", AlternativePositions);
  Name(fields, "_senderAlias", SenderAlias);
}

void GroupBattleMessage::Exchange(MessageFields& fields) {
  // The limit is fixed here, while `ChatMessage` lets a table raise it.
  TextContent = InputFilter::FromOthers(TextContent, InputFilter::LongestLine);
  fields("_gameMode", GameMode)("_groupId", GroupId)("_masterServer", MasterServer)("_lobbyName", LobbyName);
  fields("_senderId", SenderId)("_senderTeamId", SenderTeamId)("_clientId", SenderClientId);
  Name(fields, "_senderAlias", SenderAlias);
}

void CmdTextMessage::Exchange(MessageFields& fields) { fields("_cmd", Cmd)("_compressed", Compressed)("_sn", MsgSN); }
void SubCmdTextMessage::Exchange(MessageFields& fields) {
  // Each part repeats the command's name, compression flag and serial. `_cmdId`, `_sequence` and
  // `_total` come on top of these.
  CmdTextMessage::Exchange(fields);
  fields("_cmdId", CmdId)("_sequence", Sequence)("_total", Total);
}

void RegisterMessages() {
  // `ChatMessage` and `SerialChatMessage` are left out because they are only bases without a
  // `Kind` of their own. A new message needs a constant in `MessageKind`, a `Kind` that returns
  // it, and a line here.
  TypedMessage::Register<GlobalChatMessage>();
  TypedMessage::Register<TeamChatMessage>();
  TypedMessage::Register<FriendChatMessage>();
  TypedMessage::Register<TeamActionMessage>();
  TypedMessage::Register<CmdTextMessage>();
  TypedMessage::Register<SubCmdTextMessage>();
  TypedMessage::Register<UserActionMessage>();
  TypedMessage::Register<BattleInviteMessage>();
  TypedMessage::Register<LuckyChestMessage>();
  TypedMessage::Register<GroupBattleMessage>();
}
