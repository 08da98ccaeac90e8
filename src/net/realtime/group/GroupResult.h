#pragma once
#include <cstdint>

#include "net/realtime/group/GroupResultCode.h"

/// How a request about a group ended.
struct GroupResult {
  static constexpr uint8_t NotConnected = GroupResultCode::NotConnected;

  bool Success = false;
  uint8_t Code = 0;  // see `GroupResultCode`
};
