#pragma once
#include <map>

#include "config/TextCfgData.h"

/// What the player gets for shooting an NPC down.
class AIPlaneBonusCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "aiPlaneBonus"; }

  struct Bonus {
    int gold = 0;
    int exp = 0;
  };
  /// Nothing for an NPC that the file lacks.
  Bonus GetBonus(int aiId) const;
  int GetBonusExp(int aiId) const { return GetBonus(aiId).exp; }
  int GetBonusGold(int aiId) const { return GetBonus(aiId).gold; }

 protected:
  void Load(const std::string& cfgDataContent) override;

 private:
  std::map<int, Bonus> _bonuses;
};
