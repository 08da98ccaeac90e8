#pragma once
#include "core/MonoSingleton.h"
#include "hangar/tutorials/HangarGuideState.h"
#include "hangar/tutorials/HangarGuiderUICtrl.h"
#include "server/calls/JsonRPCResult.h"

/// Leads new players through the hangar, and to each function that opens later. `GuideStep` has the steps; here is how
/// one follows the other, and what the first ones ask of the game.
class HangarGuider : public MonoSingletonAC<HangarGuider> {
 public:
  /// The group of all calls that the guide puts off: see `Invoker`.
  static constexpr int InvokeGroup = 20191022;

  HangarGuideState CurHGState = HangarGuideState::None;
  Ref<HangarGuiderUICtrl> UiCtrl;

  /// The player enters the hangar.
  static void Init();
  void EnterState(HangarGuideState state);
  void CompleteState(HangarGuideState state);
  // `delay` is in seconds of game time. Both use the state that was named last.
  void CompleteStateDelay(HangarGuideState state, float delay);
  /// Scripts pass a third value, which counts for nothing.
  void EnterStateDelay(HangarGuideState state, float delay, HangarGuideState = HangarGuideState::None);
  static bool IsFirstEngineOwned();
  /// Ends whatever the guide does, and hides what it shows.
  void Clear();
  void BlockFullScreen();

  void Update() override;
  void OnSceneUnloaded(const Ref<Scene>& scene) override;

  // ---- called later, by name
  void DoDelayCompleteState();
  void DoDelayEnterState();

 protected:
  void Construct() override;
  void Release() override;

 private:
  void Listen();
  /// For steps that depend on what the player has done already. False: the step is shown as `GuideStep` has it.
  bool EnterSpecially(HangarGuideState state);
  bool CompleteSpecially(HangarGuideState state);
  void ShowStep(HangarGuideState state);
  void Finish();
  /// The player can't go on, and gets his hangar back. The lesson comes again when he next enters it.
  void Abort();

  // ---- what ends a step: "answer", "in" with the name of a page that opens, "open" once it has, "out" and "gone"
  void Happens(const std::string& event);
  void OnPageBringIn(const std::string& page);
  void OnPageFinishBringIn(const std::string& page);
  void OnPageDismiss(const std::string& page);
  void OnPageFinisgDismiss(const std::string& page);
  void OnInteractGuideMiscPage();
  void OnPurchaseNormalPlane(int planeId);
  void OnFightButtonGroupSwitch(bool expanded);
  void OnChoosePlaneSlotSwitch(int slot);
  void OnEnterSurvivalGame();
  void OnCreateEquipmentAnimFinish();

  void OnShowDisconnectPage();
  void OnUserProfileUpdate();
  void OnReply(const JsonRPCParam& call, const JsonRPCResult& result);

  HangarGuideState delayHGState = HangarGuideState::None;
  int _slot = 0;  // of the line-up, for which the next plane is chosen
};
