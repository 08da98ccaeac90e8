#pragma once
#include <string>
#include <string_view>

/// A part of a wave: some planes that are flown by the same NPC.
struct NPCWaveItem {
  int AiID = 0;
  int Amount = 0;

  /// "11001x2". Throws FormatError.
  static NPCWaveItem Parse(std::string_view text);
  std::string ToString() const;
};
