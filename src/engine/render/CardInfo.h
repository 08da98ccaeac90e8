#pragma once
#include <string>

/// The graphics card, or what draws in its place, as the system names it. Empty before the screen opens.
struct CardInfo {
  std::string Name, Maker, Version;

  static CardInfo Read();
};
