#pragma once
#include <string>
#include <vector>

#include "config/TextCfgData.h"

/// What a boost raises.
enum class PremiumType { None = 0, Exp = 1, Gold = 2, Attack = 3, Armor = 4 };

/// A boost that players can buy.
class Premium : public Object {
 public:
  Premium(int id, PremiumType type, float affect) : Id(id), Type(type), Affect(affect) {}

  int Id;
  PremiumType Type;
  float Affect;

  std::string ToString() const;
};

/// All boosts.
class PremiumCfgData : public TextCfgData {
 public:
  std::string ConfigFileName() const override { return "premiumData"; }

  std::vector<Ref<Premium>> PremiumList;

  /// None when there is no such boost.
  Ref<Premium> GetPremium(PremiumType pType) const;
  Ref<Premium> GetPremium(int premiumId) const;
  PremiumType GetPremiumType(int premiumId) const;

 protected:
  void Load(const std::string& cfgDataContent) override;
};
