#pragma once
#include <string>

/// A line of the pages that show rewards.
struct ChestRewardResponseItem {
  std::string resId;
  int amount = 0;
  int extra = 0;         // 1: it became something else
  std::string extraMsg;  // what, and why

  std::string ToString() const;
};
