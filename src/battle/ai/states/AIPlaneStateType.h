#pragma once

/// All that a pilot who is a state machine may do or watch for.
enum class AIPlaneStateType {
  // ---- he chooses these by weight; the first needs to have no target, most others one
  NoTargetFreeFly,
  FarFreeFly,
  FarTrace,
  MidFreeFly,
  MidDownSpeedMissileFire,
  MidRegSpeedMissileFire,
  MidUpSpeedMissileFire,
  MidAdjustDir,
  MidMoveAway,
  MidMoveAwayGround,
  NearFreeFly,
  NearFaceRush,
  NearSidelingRush,
  NearDownSpeedAttack,
  NearDownSpeedAttackGround,
  NearDownSpeedRotate,
  NearRegSpeedRotate,
  NearUpSpeedRotate,
  NearMoveAway,
  NearMoveAwayGround,
  UpSpeedThruPreL,
  FitBeCannonHitL2R,
  UpSpeedThruPreR,
  FitBeCannonHitR2L,
  Flag_Capturing,  // these four only where flags are fought for
  Flag_Holding,
  Flag_Protect,
  Flag_Recapture,
  NearSpiralL,
  NearSpiralR,
  NearBacksideAdjustDis,
  MoveAwayMeleeCenter,
  LowAiNearMoveAway,
  LowAiMidMoveAway,

  // ---- for want of another, and at the beginning
  FallBack,
  Init,

  // ---- what he always watches for
  Sample,
  GlobalFirst,
  GlobalAerobatic,
  GlobalFlagTrigger,
  GlobalEtcTrigger,
  SpeedAdjust,
  AvoidObstacle,
  AvoidObstacleV5,
  AvoidOutRange,
  AvoidTerrianByHeight,

  // ---- beside what he flies
  Fire_PrepareFire,
  Fire_FireMissile,
  Fire_FireCannon,
  Fire_FireDecoy,
  SearchTarget_Default,

  Null,
  Temporary
};

/// What a pilot may be kept from for a while.
enum class AIPlaneTriggerType {
  T06,  // dodging missiles
  T25,  // turning on whoever attacks a building of his side
  T26,  // turning on a damaged building of the enemy
};

enum class AIPlaneSpeedStatus { down, regular, up };
