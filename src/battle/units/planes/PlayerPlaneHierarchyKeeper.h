#pragma once
#include "battle/units/planes/PlaneHierarchyKeeper.h"

class AeroController;
class Camera;
class DFMStateMachine;
class FlyController;
class PlayerEnterAnimTrigger;
class PlayerPlaneAction;
class PlayerPlanePrefabHierarchyKeeper;
class SonicBoom;
class SpeedLineManager;
class TargetLockerManager;

namespace Tarn {

class ExecuteOrder;
class PlaneProperty;

/// The keeper of the plane that the player flies, with the frame of nodes that flight and camera move:
///   CameraOffset/CameraAero, CameraOffsetTemp, PlayerTemp,
///   Fighter/FighterRotate/AeroRotate/LayerX with EccentricWheel, which holds the model, and Master.
class PlayerPlaneHierarchyKeeper : public PlaneHierarchyKeeper {
 public:
  Ref<::FlyController> FlyController;
  Ref<::AeroController> AeroController;
  Ref<SceneObject> EccentricWheel;
  Ref<SceneObject> Master;  // the model turns as it does
  Ref<Camera> MainCamera;
  Ref<::SpeedLineManager> SpeedLineManager;
  Ref<SceneObject> Fighter, FighterRotate, AeroRotate, LayerX;
  Ref<SceneObject> CameraOffset, CameraAero, PlayerTemp, CameraOffsetTemp;
  Ref<::TargetLockerManager> TargetLockerManager;
  Ref<Tarn::ExecuteOrder> ExecuteOrder;
  Ref<::DFMStateMachine> DFMStateMachine;
  Ref<::PlayerEnterAnimTrigger> PlayerEnterAnimTrigger;
  // At the nose, and for long planes farther back.
  Ref<SonicBoom> SonicBoom1, SonicBoom2;

  /// None before the unit is built.
  Ref<::PlayerPlaneAction> PlayerPlaneAction() const;

  void SetUp(int planeId, int cannonId, int missileAirId, int missileGrId,
             const Ref<PlayerPlanePrefabHierarchyKeeper>& keeper);
  void Validate() override;
  void BuildUnit(const DictionaryRef& parameters, bool revive) override;
  void ResetUnit() override;
  void DestroyUnit() override;
  void Update() override;

  /// Everything back to where it is at rest.
  void ResetPosition();
  void ResetFighter();
  void PlayFlyAudio();

 private:
  void LoadModel(const Ref<PlaneProperty>& plane, const Dictionary& parameters);

  Ref<SceneObject> _airFlow;
  float _volumeVelocity = 0, _pitchVelocity = 0;
  float _orgPlaneVolome = -1;  // not yet known
};

}  // namespace Tarn
