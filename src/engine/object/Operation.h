#pragma once
#include "engine/type/Object.h"

/// Something that takes several frames: ask it, or await it in a routine.
class Operation : public Object {
 public:
  bool Done = false;
  /// 0..1
  float Progress = 0;
};
