#pragma once
#include <string>

/// Plays the sounds of units.
class UnitsAudioHelper {
 public:
  /// From the installed content: which sound has which name, and how loud it is.
  static void LoadAudioConfigData();
  static void PlayeUIClip(const std::string& clipId);
};
