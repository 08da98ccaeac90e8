#pragma once
#include <string>
#include <vector>

/// Which boosts of a player were active when the battle began. It travels as a list of `PremiumType` numbers.
struct PremiumSnapshot {
  bool exp = false;
  bool gold = false;
  bool attack = false;
  bool armor = false;

  /// Of boosts by their ids, which the table turns into types.
  static PremiumSnapshot Of(const std::vector<int>& premiumIds);

  /// "[1,3]"; empty when there are none.
  std::string ToJson() const;
  /// What is no such number is left out.
  void FromJson(const std::string& json);
};
