/*
 * Stores the gold and exp of each row under the NPC's id and looks them up by it; when an id is
 * repeated, its later row counts.
 */
#include "battle/ai/AIPlaneBonusCfgData.h"

#include "config/CfgRows.h"
#include "core/data/Find.h"

void AIPlaneBonusCfgData::Load(const std::string& cfgDataContent) {
  const CfgRows rows(ConfigFileName(), cfgDataContent);
  if (!rows) return;
  rows.Each<int>([&](int aiId, const Value& row) {
    _bonuses[aiId] = {.gold = row.Entries().GetInt("gold"), .exp = row.Entries().GetInt("exp")};
  });
}
AIPlaneBonusCfgData::Bonus AIPlaneBonusCfgData::GetBonus(int aiId) const { return Find(_bonuses, aiId); }
