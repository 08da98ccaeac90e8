#pragma once
#include <vector>

#include "config/ICfgData.h"
#include "config/ResCost.h"

/// Some time as a VIP, for sale.
class VipCfgInfo : public Object {
 public:
  int id = 0;
  ResCost price;
  double sustain = 0;  // in seconds
};

/// The VIP offers.
class VipCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  /// None when there is no such offer.
  Ref<VipCfgInfo> GetVipCfgInfo(int id) const;
  bool ValidateId(int id) const;
  const std::vector<Ref<VipCfgInfo>>& GetAll() const { return _offers; }

 private:
  std::vector<Ref<VipCfgInfo>> _offers;
};
