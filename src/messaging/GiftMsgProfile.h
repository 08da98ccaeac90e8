#pragma once
#include "engine/type/Value.h"

/// Notices of gifts from other players.
class GiftMsgProfile : public Object {
 public:
  void LoadProfile(const Dictionary& reply);
};
