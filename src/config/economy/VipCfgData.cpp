/*
 * Reads the VIP offers from the section "vipData" inside the file of the same name, and finds them
 * by id.
 */
#include "config/economy/VipCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"
#include "config/FindRow.h"

void VipCfgData::LoadConfig() {
  _offers.clear();
  const CfgRows file("vipData");
  if (!file || !file.Root["vipData"].IsDictionary()) return;
  file.Section("vipData").EachGood<int>([&](int id, const Value& row) {
    const bool complete = row.IsDictionary() && !row["p"].IsNone();
    // Stays empty when the row is incomplete or "t" is no number. The check comes before the offer
    // is added, so a bad row leaves no half-filled offer behind.
    const auto days = complete ? ParseNumber<int>(row["t"].Text()) : std::nullopt;
    if (!days) {
      CfgRows::LogMistake("An offer needs a price \"p\" and days \"t\".");
      return;
    }
    const auto& offer = _offers.emplace_back(New<VipCfgInfo>());
    offer->id = id;
    offer->price = ResCost(row["p"].Text());
    // Days become seconds: 30 gives 2592000.
    offer->sustain = *days * 86400.0;
  });
}

Ref<VipCfgInfo> VipCfgData::GetVipCfgInfo(int id) const { return FindRow(_offers, &VipCfgInfo::id, id); }
bool VipCfgData::ValidateId(int id) const { return GetVipCfgInfo(id) != nullptr; }
