#pragma once
#include <string>

namespace GameFramework {

/// Updated content may be whole, and yet lead nowhere. So it proves itself by leading to the hangar: after some starts
/// in vain the shipped content comes back, and the same update is not taken again. A start that servers or the player
/// himself have ended is not in vain.
class ContentTrial {
 public:
  /// Other content is about to be installed.
  static void Begin();
  /// Counts a start. False when there were too many in vain.
  static bool Start();
  /// It is up to servers and the player how it goes on: until `GoOn` the content is not to blame.
  static void Wait();
  /// The same on the page where the player logs in. But if start after start ends there, and none has got further yet,
  /// that page doesn't work.
  static void WaitForLogin();
  static void GoOn();
  /// The content leads nowhere: if it never has led to the hangar, the next start is the first without it.
  static void Fail();
  /// The player has reached the hangar, or a battle: newcomers learn to fly before they see it.
  static void Pass();
  /// The same update shall not come again.
  static void Refuse();
  /// The shipped content is back. The caller saves the settings.
  static void End();
  /// Whether this is the MD5 or SHA-1 of a manifest whose content has led nowhere.
  static bool Refuses(const std::string& digest);
};

}  // namespace GameFramework
