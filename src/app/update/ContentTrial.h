#pragma once
#include <string>

namespace GameFramework {

/// Updated content may be whole, and yet lead nowhere. So it proves itself by leading to the hangar: after some starts
/// in vain the shipped content comes back, and the same update is not taken again.
class ContentTrial {
 public:
  /// Other content is in place now.
  static void Begin();
  /// Counts a start. False when there were too many in vain.
  static bool Start();
  /// The player has reached the hangar.
  static void Pass();
  /// The shipped content is back. The caller saves the settings.
  static void End();
  /// The SHA-1 of the manifest whose content has led nowhere; empty without one.
  static std::string Refused();
};

}  // namespace GameFramework
