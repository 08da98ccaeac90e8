#pragma once
#include "engine/type/Value.h"

/// Sends events again until the room's server has answered them.
class CachedEventMgr {
 public:
  /// The content has its own number, `uniqueIndex`.
  static void Cache(uint8_t eventCode, int uniqueIndex, const DictionaryRef& content);
  /// The server has answered.
  static void Remove(uint8_t eventCode, int uniqueIndex);
};
