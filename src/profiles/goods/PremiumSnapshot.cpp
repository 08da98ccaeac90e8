/*
 * Turns active boosts into four flags, and the flags into a JSON list and back. All three
 * conversions go through kFlags, so a type missing from that table is dropped.
 */
#include "profiles/goods/PremiumSnapshot.h"

#include "config/CfgDataCollection.h"
#include "config/economy/PremiumCfgData.h"
#include "engine/asset/Json.h"

// The order here is the order of the numbers that ToJson writes.
static constexpr std::pair<PremiumType, bool PremiumSnapshot::*> kFlags[] = {
    {PremiumType::Exp, &PremiumSnapshot::exp},
    {PremiumType::Gold, &PremiumSnapshot::gold},
    {PremiumType::Attack, &PremiumSnapshot::attack},
    {PremiumType::Armor, &PremiumSnapshot::armor},
};

PremiumSnapshot PremiumSnapshot::Of(const std::vector<int>& premiumIds) {
  PremiumSnapshot snapshot;
  for (const int id : premiumIds) {
    const PremiumType active = CfgDataCollection::Get<PremiumCfgData>()->GetPremiumType(id);
    // Or-ing keeps a flag that an earlier id has set.
    for (const auto& [type, flag] : kFlags) snapshot.*flag |= type == active;
  }
  return snapshot;
}

std::string PremiumSnapshot::ToJson() const {
  List types;
  for (const auto& [type, flag] : kFlags) {
    if (this->*flag) types.push_back(static_cast<int>(type));
  }
  return types.empty() ? "" : Json::Write(types);
}

void PremiumSnapshot::FromJson(const std::string& json) {
  *this = {};
  const Value types = Json::Parse(json);
  // By now the flags are cleared, so text that is no list means no boosts.
  if (types.Kind() != ValueKind::List) return;
  for (const Value& number : types.Items()) {
    for (const auto& [type, flag] : kFlags) this->*flag |= number.To<int>() == static_cast<int>(type);
  }
}
