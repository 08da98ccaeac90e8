#pragma once
#include <deque>

#include "engine/type/Value.h"

/// Notices of gifts from other players.
class GiftMsgProfile : public Object {
 public:
  void LoadProfile(const Dictionary& reply);
  /// Those that the player has not seen, the oldest first.
  std::deque<Value>& GetMsgQueue() { return _queue; }

 private:
  std::deque<Value> _queue;
};
