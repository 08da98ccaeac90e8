#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/type/Value.h"

/// How a language writes numbers.
struct NumberSigns {
  std::string_view Group = ",", Point = ".", Percent = "%";
  size_t LeastDigits = 4;  // that a number has before the point when its thousands are set apart
};

/// `Format` in a language: thousands are set apart in all numbers except those that are filled up with zeros.
std::string Format(std::string_view text, std::span<const Value> values, const NumberSigns& signs);
