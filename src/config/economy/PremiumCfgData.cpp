/*
 * Turns the text of the boost table into a list of `Premium` objects and answers lookups by type
 * or by id from that list.
 */
#include "config/economy/PremiumCfgData.h"

#include "config/CfgRows.h"
#include "config/FindRow.h"

std::string Premium::ToString() const { return Format("[Premium: Id={0}, Type={1}, Affect={2}]", Id, Type, Affect); }

void PremiumCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  // Leaves before the list is cleared, so when the rows can't be used the boosts of an earlier
  // load stay in place.
  if (!rows) return;
  PremiumList.clear();
  rows.EachGood<int>([&](int id, const Value& row) {
    const auto type = DataUtil::Parse<PremiumType>(row["type"].Text());
    PremiumList.push_back(New<Premium>(id, type, row.Entries().GetFloat("affect")));
  });
}

Ref<Premium> PremiumCfgData::GetPremium(PremiumType pType) const { return FindRow(PremiumList, &Premium::Type, pType); }
Ref<Premium> PremiumCfgData::GetPremium(int premiumId) const { return FindRow(PremiumList, &Premium::Id, premiumId); }
PremiumType PremiumCfgData::GetPremiumType(int premiumId) const {
  const auto premium = GetPremium(premiumId);
  // An unknown id gives `None`, so callers needn't check for a missing boost.
  return premium ? premium->Type : PremiumType::None;
}
