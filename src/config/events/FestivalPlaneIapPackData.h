#pragma once
#include <string>
#include <vector>

#include "config/ICfgData.h"
#include "engine/text/DateTime.h"

/// A plane that is offered for real money for some time.
class FestivalPlaneIapPackItem : public Object {
 public:
  int productId = 0;
  int plane = 0;
  int bp = 0;
  std::string extra;
  float scale = 0;
  DateTime startTime;
  DateTime endTime;
};

/// The offers of planes, by the clock of the game's zone.
class FestivalPlaneIapPackData : public ICfgData {
 public:
  void LoadConfig() override;

  // None when there is no offer.
  Ref<FestivalPlaneIapPackItem> GetActiveFestivalPlaneIapPackItem(DateTime dateTime) const;
  Ref<FestivalPlaneIapPackItem> GetCurrentPushPack() const;

 private:
  std::vector<Ref<FestivalPlaneIapPackItem>> _packs;
};
