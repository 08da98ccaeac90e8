#pragma once
#include <string>

/// What draws the game, in the words of the system. Empty before the screen opens.
struct CardInfo {
  std::string Name, Maker, Version;

  static CardInfo Read();
};
