/*
 * Loads the boosts from a table and finds them by type or by id. Both searches go through
 * PremiumList from the front and take the first match, or give null when there is none.
 */
#include "activities/data/PremiumCfgData.h"

#include "config/CfgRows.h"

std::string Premium::ToString() const { return Format("[Premium: Id={0}, Type={1}, Affect={2}]", Id, Type, Affect); }

void PremiumCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  // Emptied only after the check, so a table that can't be read leaves the former boosts in place.
  PremiumList.clear();
  rows.Each<int>([&](int id, const Value& row) {
    const auto type = ParseEnum<PremiumType>(row["type"].Text());
    // A row whose type ParseEnum doesn't know is left out.
    if (type) PremiumList.push_back(New<Premium>(id, *type, row.Entries().GetFloat("affect")));
  });
}

Ref<Premium> PremiumCfgData::GetPremium(PremiumType pType) const {
  const auto premium = std::ranges::find(PremiumList, pType, [](const auto& row) { return row->Type; });
  return premium == PremiumList.end() ? nullptr : *premium;
}
Ref<Premium> PremiumCfgData::GetPremium(int premiumId) const {
  const auto premium = std::ranges::find(PremiumList, premiumId, [](const auto& row) { return row->Id; });
  return premium == PremiumList.end() ? nullptr : *premium;
}
PremiumType PremiumCfgData::GetPremiumType(int premiumId) const {
  const auto premium = GetPremium(premiumId);
  // An unknown id gives None, so callers need no null check.
  return premium ? premium->Type : PremiumType::None;
}
