#pragma once
#include "engine/type/Object.h"

/// The event for new players.
class NewbieRecordProfile : public Object {
 public:
  bool IsOutOfDate() const;
  /// There is one to take.
  bool HasAnyReward() const;
};
