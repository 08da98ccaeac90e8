#pragma once
#include <string>

/// Plays the sounds of units.
class UnitsAudioHelper {
 public:
  static void PlayeUIClip(const std::string& clipId);
};
