#pragma once
#include <deque>
#include <string>

#include "engine/type/Value.h"

/// Another player has given this one a plane or a coat.
class GiftMsg : public Object {
 public:
  int senderId = 0;
  std::string senderName;
  std::string resId;  // "FJ_101" is a plane, "TZ_1011" a coat
  int amount = 0;
  double timestamp = 0;

  std::string ToString() const;
};

/// Notices of gifts from other players. The event "MSG_HasNewMessager" tells that some wait.
class GiftMsgProfile : public Object {
 public:
  void LoadProfile(const Dictionary& reply);
  void RequestUpdateGiftMsg();
  /// The notices that the player has not seen, the oldest first. The page that shows one removes it.
  std::deque<Ref<GiftMsg>>& GetMsgQueue() { return msgQueue; }

 private:
  std::deque<Ref<GiftMsg>> msgQueue;
};
