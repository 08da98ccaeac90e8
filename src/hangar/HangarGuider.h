#pragma once

/// Leads new players through the hangar.
class HangarGuider {
 public:
  /// The player enters it. It does nothing: scripts put something in its place.
  static void Init();
};
