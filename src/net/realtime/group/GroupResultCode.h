#pragma once
#include <cstdint>

/// Why a request about a group has failed. 0 means that it hasn't.
struct GroupResultCode {
  static constexpr uint8_t CreateGroupFailed = 1;
  static constexpr uint8_t GroupNotExist = 2;
  static constexpr uint8_t GroupIsFull = 3;
  static constexpr uint8_t InGroupExclude = 4;
  static constexpr uint8_t NotInGroupExpected = 5;
  static constexpr uint8_t GroupPositionNotAvaliable = 6;
  static constexpr uint8_t GroupIsMatching = 7;
  static constexpr uint8_t GroupPeerCountLessRequire = 8;
  static constexpr uint8_t NotAllReady = 9;
  static constexpr uint8_t CanNotChangeOpinion = 10;
  static constexpr uint8_t GroupStateNotCorrect = 11;
  static constexpr uint8_t NotConnected = 255;  // what the client says itself
};
