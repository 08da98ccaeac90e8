/*
 * Hands the plane's nodes to the fly controller, starts it once, and then runs it and the
 * manoeuvre controller in that order each frame. Nothing runs before AwakeExecuteOrder, while the
 * game is paused or until the entry animation is finished. The resets reach the same parts through
 * the keeper.
 */
#include "battle/units/flight/ExecuteOrder.h"

#include "battle/presentation/camera/PlayerEnterAnimTrigger.h"
#include "battle/units/flight/FlyController.h"
#include "battle/units/flight/manoeuvres/AeroController.h"
#include "battle/units/planes/PlayerPlaneHierarchyKeeper.h"
#include "core/time/TimeEx.h"
#include "engine/render/Camera.h"

namespace Tarn {

void ExecuteOrder::Validate() {
  if (!Keeper) Keeper = Get<PlayerPlaneHierarchyKeeper>();
}

void ExecuteOrder::AwakeExecuteOrder() {
  // Sets the flag and tests its old value in one step, so a later call doesn't start the systems
  // again.
  if (std::exchange(_inited, true)) return;
  FlyController& fly = *Keeper->FlyController;
  fly.planeTrans = &Owner();
  fly.modelTrans = Keeper->FighterRotate;
  fly.modelAeroTrans = Keeper->AeroRotate;
  fly.cameraParentTrans = Keeper->CameraOffset;
  fly.cameraAeroTrans = Keeper->CameraAero;
  fly.cameraTrans = &Keeper->MainCamera->Owner();
  fly.DoStart(*Keeper->AeroController);
}

void ExecuteOrder::Update() {
  if (!_inited || TimeEx::IsPaused() || !Keeper->PlayerEnterAnimTrigger->IsFinished) return;
  Keeper->FlyController->DoUpdate();
  Keeper->AeroController->DoUpdate();
}

void ExecuteOrder::ResetAllAfterBuildUnit() { Keeper->AeroController->ResetAfterBuildUnit(); }
void ExecuteOrder::ResetAllAfterDestoryUnit() {
  Keeper->FlyController->ResetAfterDestoryUnit();
  Keeper->AeroController->ResetAfterDestoryUnit();
  Keeper->PlayerEnterAnimTrigger->ResetAfterDestoryUnit();
}

void ExecuteOrder::ResetModelAnchor() {
  Keeper->Fighter->SetLocalPosition({0, 0, 0});
  Keeper->Fighter->SetLocalRotation({1, 0, 0, 0});
}

/// A manoeuvre may have taken the camera's node out of the plane.
void ExecuteOrder::OnDestroy() {
  // Outside the plane, the node wouldn't go when the plane is destroyed.
  if (Keeper && Keeper->CameraOffset) Destroy(Keeper->CameraOffset);
}

}  // namespace Tarn
