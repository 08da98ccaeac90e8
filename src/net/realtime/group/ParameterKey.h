#pragma once
#include <cstdint>

/// What the entries of group records mean. Those from 100 on stand in `CloudMsgKey`. Some only concern the server.
struct ParameterKey {
  static constexpr uint8_t ActorProperties = 0;
  static constexpr uint8_t GroupProperties = 1;
  static constexpr uint8_t GroupId = 2;
  static constexpr uint8_t MaxPlayerCount = 3;
  static constexpr uint8_t GroupLobbyName = 4;
  static constexpr uint8_t MatchFactor1 = 5;
  static constexpr uint8_t UserId = 6;
  static constexpr uint8_t NickName = 7;
  static constexpr uint8_t GroupCount = 8;
  static constexpr uint8_t PeerCount = 9;
  static constexpr uint8_t Removed = 10;
  static constexpr uint8_t ChatContent = 11;
  static constexpr uint8_t Subscribe = 12;
  static constexpr uint8_t MaxMatchCount = 13;
  static constexpr uint8_t GroupPlayerCount = 14;
  static constexpr uint8_t GroupIsOpen = 15;
  static constexpr uint8_t GroupIsVisible = 16;
  static constexpr uint8_t GroupExpectedUsers = 17;
  static constexpr uint8_t GroupExcludedUsers = 18;
  static constexpr uint8_t GroupQueryLimit = 19;
  static constexpr uint8_t GroupQueryData = 20;
  static constexpr uint8_t C0 = 21;
  static constexpr uint8_t C1 = 22;
  static constexpr uint8_t C2 = 23;
  static constexpr uint8_t C3 = 24;
  static constexpr uint8_t C4 = 25;
  static constexpr uint8_t C5 = 26;
  static constexpr uint8_t C6 = 27;
  static constexpr uint8_t C7 = 28;
  static constexpr uint8_t C8 = 29;
  static constexpr uint8_t C9 = 30;
  static constexpr uint8_t MatchAreaRangeForTeammate = 31;
  static constexpr uint8_t MatchAreaRangeForOpponent = 32;
  static constexpr uint8_t LobbyGroupTables = 33;
  static constexpr uint8_t GroupName = 34;
  static constexpr uint8_t GroupDesc = 35;
  static constexpr uint8_t StartDirectlyRequiredPlayerNum = 36;
  static constexpr uint8_t Camp = 37;
  static constexpr uint8_t GroupPreferredPosition = 38;
  static constexpr uint8_t GroupAlternativePositions = 39;
  static constexpr uint8_t RoomName = 40;
  static constexpr uint8_t DisplayPosition = 41;
  static constexpr uint8_t Opinion = 42;
  static constexpr uint8_t MasterUserId = 43;
  static constexpr uint8_t MaxMatchOpponentCount = 44;
  static constexpr uint8_t ResultCode = 45;
  static constexpr uint8_t GroupState = 46;
  static constexpr uint8_t GameMode = 47;
  static constexpr uint8_t GameVersion = 48;
  static constexpr uint8_t QuickMatch = 49;
  static constexpr uint8_t MatchAreaRangeTable = 50;
  static constexpr uint8_t MatchFactor2 = 51;
  static constexpr uint8_t PlayerId = 52;
  static constexpr uint8_t QuikMatchMaxTime = 53;
  static constexpr uint8_t SendToChannelTime = 54;
  static constexpr uint8_t AIOnly = 55;
};

/// What a group waits for.
enum class GroupState : uint8_t { Wating, WaitingForTeammate, WaitingForOpponent, MatchDone };
