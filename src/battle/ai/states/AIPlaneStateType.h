#pragma once

/// All that a pilot who is a state machine may do or watch for.
enum class AIPlaneStateType {
  // ---- the pilot chooses these by weight; the first is for pilots without a target, most others need one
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

  // ---- when nothing else fits, and at the beginning
  FallBack,
  Init,

  // ---- what the pilot always watches for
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

  // ---- weapons and the search for targets, which go on beside that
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
