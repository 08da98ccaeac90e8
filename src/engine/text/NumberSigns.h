#pragma once
#include <span>
#include <string>
#include <string_view>

#include "engine/type/Value.h"

/// How a language writes numbers.
struct NumberSigns {
  std::string_view Group = ",", Point = ".", Percent = "%";
  size_t LeastDigits = 4;  // before the point, of a number whose thousands stand apart
};

/// `Format` in a language: thousands stand apart in all numbers, but for those that are filled up with zeros.
std::string Format(std::string_view text, std::span<const Value> values, const NumberSigns& signs);
