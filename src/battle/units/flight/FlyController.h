#pragma once
#include "battle/presentation/camera/CameraFollowSystem.h"
#include "battle/presentation/effects/plane/SpeedingEffectTR.h"
#include "battle/units/flight/AutoPilotSystem.h"
#include "battle/units/flight/BalanceSystem.h"
#include "battle/units/flight/EnergyProviderTR.h"
#include "battle/units/flight/FlySystem.h"
#include "battle/units/flight/PowerSystem.h"
#include "battle/units/flight/controls/InputSystemTR.h"
#include "battle/units/flight/manoeuvres/AeroManager.h"
#include "battle/units/flight/tuning/ClimboutArgs.h"
#include "battle/units/flight/tuning/FlipFlopArgs.h"
#include "battle/units/flight/tuning/FlyParams.h"
#include "battle/units/flight/tuning/HorizRollArgs.h"

class AeroController;
class DFMStateMachine;

/// Flies the player's plane: he steers it, and no physics moves it. `ExecuteOrder` calls it in each frame.
///
/// While a manoeuvre runs, `isAerobatic` is set; its last part, `aerobaticLastStep`, leaves the plane to the player.
class FlyController : public Component {
 public:
  // ---- the nodes that it moves
  Ref<SceneObject> planeTrans;         // where the plane is, and where it flies to
  Ref<SceneObject> modelTrans;         // tilts the model in turns,
  Ref<SceneObject> modelAeroTrans;     // and in manoeuvres
  Ref<SceneObject> cameraParentTrans;  // leaves the plane in some manoeuvres
  Ref<SceneObject> cameraAeroTrans;    // moves the camera in them
  Ref<SceneObject> cameraTrans;

  // ---- its numbers: see `FlySystemParamsSetter`
  FlyParams flyParams;
  HorizRollArgs horizRollArgs;
  FlipFlopArgs flipFlopArgs;
  ClimboutArgs climboutArgs;
  // The plane's own, for the script that sets the others.
  float planeSpeed = 160;            // in units a second
  float agility = 36;                // degrees a second
  float aeroHorizRoolLerpScale = 2;  // older scripts set it, but it changes nothing

  // ---- its parts
  InputSystemTR inputSystem;
  FlySystem flySystem;
  BalanceSystem balanceSystem;
  AutoPilotSystem pilotSystem;
  PowerSystem powerSystem;
  CameraFollowSystem followSystem;
  AeroManager aeroManager;
  SpeedingEffectTR speedingEffect;
  EnergyProviderTR energyProvider;
  bool autoFindBalance = true;
  bool powerOn = true;

  // ---- how it flies now
  PowerState powerState = PowerState::Normal;
  /// How far the player steers: x lowers the nose, y turns right, each -1 to 1.
  glm::vec2 currentAcceleration{0};
  AerobaticType aerobaticType = AerobaticType::None;
  bool isAerobatic = false;
  bool aerobaticLastStep = false;

  // How far the model and the camera may move in a turn. After a start these limits grow from 0.
  float cameraMaxPositionX = 0;
  float cameraUpAngleX = 0;
  float cameraDownAngleX = 0;
  float modelUpMaxAngleX = 0;
  float modelDownMaxAngleX = 0;
  float modelMaxAngleZ = 0;
  void ResetLimits();
  /// Smooths the turns; more so for a moment after a back roll.
  float directionSmoothTime = 0;

  /// Call it once, when the nodes are known.
  void DoStart(AeroController& aero);
  /// One frame.
  void DoUpdate();
  void ResetAfterDestoryUnit();
  /// An angle within (-180, 180]; 0 for one that is too small to be seen.
  static float CorrectRot(float rot);

  void PressSpeedUp();
  void PressSpeedDown();
  void ReleaseSpeedUp();
  void ReleaseSpeedDown();
  void StartAero(AerobaticType type);
  /// The player steers again, and may start the next manoeuvre.
  void setSpecialReset();

  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

 private:
  void RaiseLimits();
  void ReadInput();
  void Fly();

  void OnUpSpeedAction(bool pressed);
  void OnDownSpeedAction(bool pressed);

  Ref<DFMStateMachine> _dfmStateMachine;
  bool _aerobaticFlag = true;  // the next manoeuvre has to be prepared
};
