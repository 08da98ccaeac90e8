#pragma once
#include <string>

#include "core/MonoSingleton.h"
#include "hangar/tutorials/FightTutorialState.h"

enum class AerobaticType;
class UnitManager;

/// Leads a new player through his first flight, step by step. `HUDTutorialPage` shows him what to do.
class TutorialController : public MonoSingleton<TutorialController> {
 public:
  /// The group of all calls that this and its page put off in real time: see `Invoker`.
  static constexpr int DelayInvokerGroup = 3001;

  /// The first one when there is no tutorial.
  static FightTutorialState CurFTState();
  void EnterState(FightTutorialState state);
  void CompleteState(FightTutorialState state);
  /// `delay` is in seconds of game time. Only the last call counts.
  void CompleteStateDelay(FightTutorialState state, float delay);
  bool IsDelayingComplete(FightTutorialState state) const;
  /// The lesson is over, or the player has enough of it.
  void ReturnToHangar();

  /// The player takes off, and the clock runs.
  void MissionStart();
  /// The enemy of the last steps.
  void CreateNPC();
  std::string GetWelcomeMsg() const;

  // ---- buttons
  void OnTapContinue();
  void OnTapReturnHangar();
  /// The flight goes on with the calibration.
  void OnTapRestart();

  void Start() override;
  void Update() override;

  // ---- called later, by name
  void DoDelayCompleteState();
  void CreatePlayerPlane();

 private:
  Routine Begin();
  void Listen();
  /// The player has done what the state asks for; once is enough.
  void Did(FightTutorialState state, float delay);

  void OnUnitDestroy(const Ref<UnitManager>& unit);
  void OnPlayerFireMissile(int missileId);
  void OnPlayerFireCannon(int cannonId);
  void OnStartAerobatic(AerobaticType manoeuvre);
  void OnRecalibate();
  void OnSelectControlMode();
  void OnConfirmSelectControl();

  FightTutorialState curFTState = FightTutorialState::a00_Init;
  FightTutorialState delayFTState = FightTutorialState::a00_Init;
  float tiltSustain = 0;  // seconds for which the player has steered as he should
};
