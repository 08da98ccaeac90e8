#pragma once
#include <string>
#include <vector>

#include "config/places/TerrainName.h"
#include "core/MonoSingleton.h"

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

/// Which tutorials the player has finished, and the one that he is in. Its object only waits for the page on which one
/// begins.
class TutorialMgr : public MonoSingletonAC<TutorialMgr> {
 public:
  static bool IsComplete(TutorialStage stage);
  /// Whether the player still has to learn this. As long as the server hasn't told what he has learned, only a player
  /// without planes is a newcomer.
  static bool HasToLearn(TutorialStage stage);
  /// Whether the server has told what the player has learned, and which planes he owns.
  static bool KnowsPlayer();
  /// The player has finished a stage. The server hears of it now, or with the next flush.
  static void CompleteStage(TutorialStage stage, bool syn);
  /// Tells the server what has been finished since the last time.
  static void FlushCacheStage();
  /// Whether the form for a new name belongs to the guide.
  static bool AfterService_Rename();

  static bool IsWork();
  /// True during a lesson, but not during the first flight.
  static bool IsGuided();
  static void StartWork(TutorialStage stage);
  static void StopWork();
  /// The guide goes on, but nobody has to wait for it.
  static void JustStopWork();
  /// The player could not go on. The lesson comes again when he next enters the hangar.
  static void PutOff();
  /// Begins the next lesson that the hangar has for the player.
  static void EnterHangar();

  // ---- the first flight
  static void LearnHowToFight();
  static void RestoreSelectPlaneAfterTutorial();
  static inline int TUTORIAL_PLANE = 205, TUTORIAL_PLANE_COAT_ID = 20501;
  static constexpr auto TUTORIAL_TERRAIN = TerrainName::HD;
  static int GetTutorialPlane();
  static int GetTutorialPlaneCoatId();
  /// The AI id of the enemy in the first flight.
  static int GetNPCLevel();

  /// Call it when another player logs in.
  static void Reset();
  /// What the server knows: {"BuyPlane": 1}
  static void LoadRecordData(const std::string& jsonData);

 protected:
  void Construct() override;

 private:
  Routine ReadyStartWork(TutorialStage stage);

  static std::vector<TutorialStage> completeStage;
  static std::vector<TutorialStage> cacheStage, sentStage;  // of these, what the server has yet to hear or to confirm
  static bool isWork, isTold;
  static TutorialStage lesson;  // the last one
  static int selectPlaneBefore;
};
