/*
 * Loads bonuses with weights and draws one of them in proportion to its weight.
 */
#include "config/races/LevelRaceExtraBonusCfgData.h"

#include "config/CfgFields.h"
#include "config/CfgRows.h"

void LevelRaceExtraBonusCfgData::Load(const std::string& cfgDataContent) {
  _bonuses.clear();
  CfgRows(ConfigFileName(), cfgDataContent).EachItem([&](const Value& row) {
    auto bonus = New<LevelRaceExtraBonus>();
    CfgFields(row).Read("res", bonus->res).Read("rate", bonus->rate).Read("prob", bonus->prob);
    _bonuses.push_back(std::move(bonus));
  });
}

Ref<LevelRaceExtraBonus> LevelRaceExtraBonusCfgData::GetRandomExtraBonus(float randomVal) const {
  int total = 0;
  for (const auto& bonus : _bonuses) total += bonus->prob;
  // With weights 1 and 3, a randomVal of 0.5 gives 2; that is past the first, and the remaining 1
  // falls to the second.
  float target = total * randomVal;
  for (const auto& bonus : _bonuses) {
    if (target <= bonus->prob) return bonus;
    target -= bonus->prob;
  }
  // Rounding can carry the target past the end; the last bonus then counts.
  return _bonuses.empty() ? nullptr : _bonuses.back();
}
