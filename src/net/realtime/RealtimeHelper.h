#pragma once
#include <cstdint>

#include "engine/object/Promise.h"

/// How a request about a group ended.
struct GroupResult {
  static constexpr uint8_t NotConnected = 255;

  bool Success = false;
  uint8_t Code = 0;
};

/// Finds players to play with.
class RealtimeHelper {
 public:
  static bool IsInGroup();
  /// For the team mode that was chosen last.
  static Future<GroupResult> GroupAutoMatch();
  static Future<GroupResult> FreeFightMatch();
};
