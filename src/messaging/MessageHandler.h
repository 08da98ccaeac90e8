#pragma once
#include <string>

#include "engine/type/Value.h"

/// Receives the players' messages.
class MessageHandler {
 public:
  static void UpdateSetting(const Dictionary& reply);
  static void SendLuckyChestMsg(const std::string& alias, int planeId, int fromExchange);
};
