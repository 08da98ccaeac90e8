#pragma once
#include <string>

/// Which tutorials the player has finished.
class TutorialMgr {
 public:
  static void Reset();
  static void LoadRecordData(const std::string& text);
};
