#pragma once
#include "core/MonoSingleton.h"

/// What the player sees between a battle's end and the hangar: the banner, the mode's page, a new level, new planes.
/// Only then does the game server hear of the battle. It runs in real time, since the game stands still by then.
class FightFinishPageController : public MonoSingletonAC<FightFinishPageController> {
 public:
  /// The mode's page is open, and others may follow.
  bool IsWaitingPageFinish = false;
  /// A new plane is still to be shown, or is shown.
  bool hasPlaneUnlock = false;

  void FinishGame();
  void SetOverPageReady();

 private:
  Routine Freeze();
  Routine ShowPages();
  static Routine ShowGameResultBanner();
  Routine ShowResult();
  static Routine ShowLevelUp();
  Routine ShowNewPlanes();

  bool _isStranded = false;  // the page that leads back to the hangar could not be opened
};
