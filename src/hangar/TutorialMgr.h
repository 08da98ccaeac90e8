#pragma once
#include <string>

/// What new players learn, step by step. The names are those that servers know.
enum class TutorialStage {
  LearnFight = 0,
  BuyPlane = 1,
  BuyMissile = 2,
  BuyEngine = 3,
  PlaySuvive = 4,
  Rename = 5,
  T1 = 6,
  T2 = 7,
  F1 = 8,
  F2 = 9,
  F3 = 10,
  F4 = 11,
  F5 = 12,
  F6 = 13,
  F7 = 14,
  F8 = 15,
  F9 = 16,
  FA = 17,
  FB = 18,
};

/// Which tutorials the player has finished, and the one that he is in.
class TutorialMgr {
 public:
  static bool IsComplete(TutorialStage stage);
  static bool IsWork();
  static void StartWork(TutorialStage stage);
  static void StopWork();
  /// Tells the server what has been finished since the last time.
  static void FlushCacheStage();
  /// The first battle of a new player.
  static void LearnHowToFight();
  /// Begins the next lesson that the hangar has for the player.
  static void EnterHangar();

  static void Reset();
  static void LoadRecordData(const std::string& text);
};
