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
  /// Whether content with this manifest has led nowhere.
  static bool HasFailed(const std::string& manifest);
};

}  // namespace GameFramework
