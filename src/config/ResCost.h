#pragma once
#include <string>
#include <string_view>

#include "config/CostType.h"

/// A price, or an amount of one resource. Design files write "gold:100".
struct ResCost {
  /// The resource's id, as a rule the name of a `CostType`.
  std::string CostType;
  int CostValue = 0;

  ResCost() = default;
  ResCost(::CostType costType, int costValue);
  ResCost(std::string costType, int costValue) : CostType(std::move(costType)), CostValue(costValue) {}
  /// A text without ":" is "none", one without an amount costs 0.
  explicit ResCost(std::string_view costStr);
  static ResCost FromString(const std::string& costStr) { return ResCost(std::string_view(costStr)); }

  void SetValue(const std::string& costType, int costValue) { *this = ResCost(costType, costValue); }
  bool IsFree() const { return CostValue < 1; }
  /// The amount is rounded up.
  ResCost Times(float factor) const;
  std::string ToString() const;
};
