#pragma once
#include <string>

#include "engine/text/DateTime.h"
#include "engine/type/Object.h"

/// A holiday offer of the shop.
class FestivalGift : public Object {
 public:
  int id = 0;
  std::string tag;  // chooses name and icon
  DateTime startTime;
  double duration = 0;        // in hours
  std::string IAPPrimaryKey;  // of its product: see `ProductIdCfgData`

  DateTime EndTime() const { return startTime.AddHours(duration); }
  /// Whether the offer is open now.
  bool Effective() const;
};
