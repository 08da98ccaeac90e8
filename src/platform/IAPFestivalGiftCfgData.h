#pragma once
#include <vector>

#include "config/ICfgData.h"
#include "config/events/FestivalGift.h"

namespace Tarn {

/// The holiday offers of the shop, each with its time.
class IAPFestivalGiftCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  bool IsFestival() const;
  /// The first one that is open now, or none.
  Ref<FestivalGift> GetActiveFestivalGift() const;
  /// The same at another time, as calendars where players live show it.
  Ref<FestivalGift> GetFestivalGift(DateTime time) const;

 private:
  std::vector<Ref<FestivalGift>> iapFestivalGift;
};

}  // namespace Tarn
