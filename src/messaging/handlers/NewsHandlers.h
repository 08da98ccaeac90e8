#pragma once
#include <deque>
#include <vector>

#include "engine/object/Component.h"
#include "messaging/Messages.h"

/// Invitations to battles that wait for the player's answer. The event "MSG_HasNewMessager" tells of a change,
/// "InvitedToBattle" (who, mode) of one from the last minute.
class BattleInviteMessageHandler : public Component {
 public:
  /// The oldest first.
  const std::vector<Ref<BattleInviteMessage>>& Msgs() const;
  /// The player has answered.
  void DeleteMsg(const Ref<BattleInviteMessage>& message);

  void ProcessInviteMessage(const Ref<BattleInviteMessage>& message);
  void OnUpdate();
  void Clear();

 private:
  std::vector<Ref<BattleInviteMessage>> _messages;
  bool _hasNewMessage = false;
};

/// The last group that looks for players and that this one could join. The event is "UpdateGroupBattleMsg".
class GroupBattleMessageHandler : public Component {
 public:
  Ref<GroupBattleMessage> LastMsg() const;

  void Process(const Ref<GroupBattleMessage>& message);
  void OnUpdate();

 private:
  Ref<GroupBattleMessage> _last, _new;
};

/// News of players who have won a plane. The event "ScrollNotice" tells that there is some. The page that shows one
/// removes it.
class LuckyChestMessageHandler : public Component {
 public:
  int MsgCnt() const;
  void EnqueueMsg(const Ref<LuckyChestMessage>& message);
  Ref<LuckyChestMessage> DequeueMsg();

  void ProcessLuckyChestMessage(const Ref<LuckyChestMessage>& message);

 private:
  std::deque<Ref<LuckyChestMessage>> _messages;
};

/// Notes in the log what else happens to the player.
class UserMessageHandler : public Component {
 public:
  void ProcessActionMessage(const Ref<TeamActionMessage>& message);
};
