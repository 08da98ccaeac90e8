#pragma once
#include "server/player/JsonProfile.h"

/// How much the player has written to the world. Some lines a day are free.
class ChatEtcProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "ChatEtc";

  int TodayLeftFreeChatCount() const;
  int FreeChatCountToday() const;
  /// Whether the player has not written yet today.
  bool InNewDay() const;

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  double lastChatTimestamp = 0;  // seconds since 1970
  int freeChatCountToday = 0;    // on that day
};
