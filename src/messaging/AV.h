#pragma once
#include "engine/type/Value.h"

/// The connection for messages.
class AV {
 public:
  static void UpdateAVSetting(const Dictionary& reply);
};
