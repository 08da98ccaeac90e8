#pragma once
#include <string>

/// The steps in which a new player gets to know the game.
enum class TutorialStage {
  LearnFight,
  BuyPlane,
  BuyMissile,
  BuyEngine,
  PlaySuvive,
  Rename,
  T1,
  T2,
  F1,
  F2,
  F3,
  F4,
  F5,
  F6,
  F7,
  F8,
  F9,
  FA,
  FB,
};

/// Which tutorials the player has finished.
class TutorialMgr {
 public:
  static bool IsComplete(TutorialStage stage);
  /// One runs now.
  static bool IsWork();
  static void StopWork();
  /// Tells the server what has been finished since the last time.
  static void FlushCacheStage();
  static void Reset();
  static void LoadRecordData(const std::string& text);
};
