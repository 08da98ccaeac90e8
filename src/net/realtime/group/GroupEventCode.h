#pragma once
#include <cstdint>

namespace Realtime {

/// What members of a group and the server tell each other before a battle. The numbers are those of the server.
struct GroupEventCode {
  static constexpr uint8_t StartGame = 179;
  static constexpr uint8_t ChangeOpinion = 180;
  static constexpr uint8_t StartDirectly = 181;
  static constexpr uint8_t SubscribeGroupLobbyStats = 182;
  static constexpr uint8_t SubscribeGroupList = 183;
  static constexpr uint8_t MatchSuccess = 184;
  static constexpr uint8_t ChatInGroup = 185;
  static constexpr uint8_t RemovePlayer = 186;
  static constexpr uint8_t CancelMatch = 187;
  static constexpr uint8_t StartMatch = 188;
  static constexpr uint8_t RemoveGroup = 189;
  static constexpr uint8_t UpdateGroup = 190;
  static constexpr uint8_t LeaveGroup = 191;
  static constexpr uint8_t JoinGroup = 192;
  static constexpr uint8_t CreateGroup = 193;
  static constexpr uint8_t GroupLobbyStats = 194;
  static constexpr uint8_t GroupListUpdate = 198;
  static constexpr uint8_t GroupList = 199;

  static constexpr bool Has(uint8_t code) { return code >= StartGame && code <= GroupList; }
};

}  // namespace Realtime
