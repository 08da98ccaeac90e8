#pragma once
#include <string>
#include <vector>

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
  /// The player has finished one. The server hears of it now, or with the next flush.
  static void CompleteStage(TutorialStage stage, bool syn);
  /// Tells the server what has been finished since the last time.
  static void FlushCacheStage();

  static bool IsWork();
  static void StartWork(TutorialStage stage);
  static void StopWork();
  /// The first battle of a new player.
  static void LearnHowToFight();
  /// Of the plane that he flies there.
  static int GetTutorialPlaneCoatId();
  /// Begins the next lesson that the hangar has for the player.
  static void EnterHangar();

  static void Reset();
  /// What the server knows: {"BuyPlane": 1}
  static void LoadRecordData(const std::string& jsonData);

 private:
  static std::vector<TutorialStage> completeStage, cacheStage;
};
