#pragma once
#include "core/MonoSingleton.h"
#include "hangar/tutorials/FightTutorialState.h"

enum class AerobaticType;
class UnitManager;

/// Leads a new player through his first flight, step by step. `HUDTutorialPage` shows him what to do.
class TutorialController : public MonoSingleton<TutorialController> {
 public:
  /// Of all that it puts off in real time, and of the page's: see `Invoker`.
  static constexpr int DelayInvokerGroup = 3001;

  /// The first one when there is no tutorial.
  static FightTutorialState CurFTState();
  void EnterState(FightTutorialState state);
  void CompleteState(FightTutorialState state);
  /// The lesson is over, or the player has enough of it.
  void ReturnToHangar();
  /// For a button: the flight goes on with the calibration.
  void OnTapRestart();

  void Start() override;
  void Update() override;

  // ---- called later, by name
  void DoDelayCompleteState();
  void CreatePlayerPlane();

 private:
  Routine Begin();
  void Listen();
  /// In game time.
  void CompleteStateDelay(FightTutorialState state, float delay);
  bool IsDelayingComplete(FightTutorialState state) const;
  /// The player has done what the state asks for; once is enough.
  void Did(FightTutorialState state, float delay);
  void CreateNPC();

  void OnUnitDestroy(const Ref<UnitManager>& unit);
  void OnPlayerFireMissile(int missileId);
  void OnPlayerFireCannon(int cannonId);
  void OnStartAerobatic(AerobaticType manoeuvre);
  void OnRecalibate();
  void OnSelectControlMode();
  void OnConfirmSelectControl();
  void OnTapReturnHangar();

  FightTutorialState curFTState = FightTutorialState::a00_Init;
  FightTutorialState delayFTState = FightTutorialState::a00_Init;
  float tiltSustain = 0;  // seconds for which the player has steered as he should
};
