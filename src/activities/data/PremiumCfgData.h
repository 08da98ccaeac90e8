#pragma once
#include "config/ICfgData.h"

/// What a boost makes more of.
enum class PremiumType { None = 0, Exp = 1, Gold = 2, Attack = 3, Armor = 4 };

/// A boost that players can buy.
class Premium : public Object {
 public:
  int Id = 0;
  PremiumType Type = PremiumType::None;
  float Affect = 0;
};

/// The boosts.
class PremiumCfgData : public ICfgData {
 public:
  void LoadConfig() override;

  PremiumType GetPremiumType(int premiumId) const;
  /// The first one of this type; none when there is none.
  Ref<Premium> GetPremium(PremiumType type) const;
};
