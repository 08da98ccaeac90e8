#pragma once
#include "engine/type/Object.h"

/// The player's VIP time.
class VipProfile : public Object {
 public:
  void LoadProfile(double vip);
  /// Now.
  bool IsVip() const;
};
