#pragma once
#include "engine/type/Object.h"

/// The player's time as a VIP.
class VipProfile : public Object {
 public:
  /// When it ends, in seconds of the server's time.
  void LoadProfile(double vipExpireTime) { _outDateTime = vipExpireTime; }

  bool IsVip() const { return IsVip(_outDateTime); }
  /// The same for another player, whose time ends at `expireTime`.
  bool IsVip(double expireTime) const;
  /// In seconds; negative when it is over.
  double GetLeftTime() const;

  /// Call it when the price has been taken. False when there is no such offer.
  bool PurchaseVip(int vipId);

 private:
  double _outDateTime = 0;
};
