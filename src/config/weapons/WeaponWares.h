#pragma once
#include "config/ResCost.h"

/// What one purchase of a weapon gives and costs.
struct WeaponWares {
  int Amount = 0;
  ResCost Price;

  bool IsFree() const { return Price.CostValue == 0; }
  std::string ToString() const { return "Amount :" + std::to_string(Amount) + ", Price : " + Price.ToString(); }
};
