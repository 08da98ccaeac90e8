#pragma once
#include <string>

#include "engine/type/Value.h"

/// Receives the players' messages.
class MessageHandler {
 public:
  /// Of all chats.
  static void Clear();
  static void UpdateSetting(const Dictionary& reply);
  static void SendLuckyChestMsg(const std::string& alias, int planeId, int fromExchange);
};
