/*
 * Pairs an id with an amount, which starts at 0.
 */
#pragma once
#include <string>

struct Reward {
  std::string id;
  int amt = 0;
};
