#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/net/TypedMessage.h"

// What players and the game's servers send each other. Names and texts of others are clean when they get here: one
// line, without tags, and no longer than they can be.

/// What a player says, and how others see him.
class ChatMessage : public TypedMessage {
 public:
  bool Sent = true;  // false when the sending has failed
  int SenderId = 0;
  std::string SenderAlias, SenderAvatar;
  int SenderTeamId = 0;  // 0: none
  std::string SenderTeamName, SenderTeamAvatar;
  bool IsVip = false;

  void Exchange(MessageFields& fields) override;
};

class GlobalChatMessage : public ChatMessage {
 public:
  int Kind() const override;
};

/// The sender's own copy is shown before the service has the message. The one that comes back is known by its serial.
class SerialChatMessage : public ChatMessage {
 public:
  int64_t MsgSN = 0;

  void Exchange(MessageFields& fields) override;
};
class TeamChatMessage : public SerialChatMessage {
 public:
  int Kind() const override;
};
class FriendChatMessage : public SerialChatMessage {
 public:
  int Kind() const override;
};

/// A player has won a plane.
class LuckyChestMessage : public TypedMessage {
 public:
  int LuckyPlane = 0;
  bool FromExchange = false;
  std::string SenderAlias;

  int Kind() const override;
  void Exchange(MessageFields& fields) override;
};

/// Something has happened in the team.
class TeamActionMessage : public TypedMessage {
 public:
  std::string Action;  // "JOIN"
  List Params;         // who, whom, title

  int Kind() const override;
  void Exchange(MessageFields& fields) override;
};
class UserActionMessage : public TeamActionMessage {
 public:
  int Kind() const override;
};

/// A player asks for company in a battle.
class BattleInviteMessage : public TypedMessage {
 public:
  std::string ServerAddress, LobbyName, GroupId;
  int GameMode = 0;
  int Position = 0;                       // the seat
  std::vector<int> AlternativePositions;  // if that is taken
  std::string SenderAlias, SenderClientId;

  int Kind() const override;
  void Exchange(MessageFields& fields) override;
};

/// A group looks for players.
class GroupBattleMessage : public TypedMessage {
 public:
  int GameMode = 0;
  std::string GroupId, MasterServer, LobbyName;
  std::string SenderAlias, SenderClientId;
  int SenderId = 0, SenderTeamId = 0;

  int Kind() const override;
  void Exchange(MessageFields& fields) override;
};

/// The game's servers want something of the client. The text is the command's argument.
class CmdTextMessage : public TypedMessage {
 public:
  std::string Cmd;
  bool Compressed = false;
  int64_t MsgSN = 0;

  int Kind() const override;
  void Exchange(MessageFields& fields) override;
};
/// A part of a command that is too long for one message.
class SubCmdTextMessage : public CmdTextMessage {
 public:
  std::string CmdId;
  int Sequence = 0, Total = 0;

  int Kind() const override;
  void Exchange(MessageFields& fields) override;
};

/// Makes all kinds known to `TypedMessage::Read`.
void RegisterMessages();
