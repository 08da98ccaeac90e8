#pragma once
#include "core/MonoSingleton.h"
#include "hangar/FightTutorialState.h"

/// Leads a new player through his first flight.
class TutorialController : public MonoSingleton<TutorialController> {
 public:
  /// The first one when there is no tutorial.
  static FightTutorialState CurFTState();
  void ReturnToHangar();

 protected:
  void Construct() override;
  void Release() override;

 private:
  FightTutorialState curFTState = FightTutorialState::a00_Init;
};
