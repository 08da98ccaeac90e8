/*
 * Maps a state type to a new object of the class that flies it, with the settings that tell apart
 * states sharing a class: what ends them early, the point they aim at, or the angles they keep.
 * The watches refer to the place that `AIStatePicker` has in its table for the same type, so both
 * have to be changed together. `AIPlaneState_CfgState` checks distance and areas just for states
 * that also have `TargetLost`; without it the other watches do nothing.
 */
#include "battle/ai/states/CreateState.h"

#include "battle/ai/states/AIPlaneSearchTarget_Default.h"
#include "battle/ai/states/behaviour/AIPlaneState_Attack.h"
#include "battle/ai/states/behaviour/AIPlaneState_Flag.h"
#include "battle/ai/states/behaviour/AIPlaneState_FreeFly.h"
#include "battle/ai/states/behaviour/AIPlaneState_MoveAway.h"
#include "battle/ai/states/fire/AIPlaneFireState_FireCannon.h"
#include "battle/ai/states/fire/AIPlaneFireState_FireMissile.h"
#include "battle/ai/states/fire/AIPlaneFireState_PrepareFire.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_AvoidObstacleV5.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_AvoidOutRange.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalAerobatic.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalEtcTrigger.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalFirst.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_GlobalFlagTrigger.h"
#include "battle/ai/states/reflexes/AIPlaneGlobalState_SpeedAdjust.h"

Ref<IAIPlaneState> CreateState(AIPlaneStateType type) {
  using enum AIPlaneStateType;
  using enum AIPlaneState_CfgState::Watch;
  // Multiplying by `kLeft` flips the x axis alone, which mirrors a point to the target's left:
  // (20, 0, 0) becomes (-20, 0, 0).
  constexpr glm::vec3 kBeside{20, 0, 0}, kLeft{-1, 1, 1};
  // 8.7 to the side at 500 ahead is about one degree off the nose.
  constexpr glm::vec3 kAcross{8.7f, 0, 500};  // a little to the right of the target's nose
  switch (type) {
    case NoTargetFreeFly:
    case FallBack:
      // No watches: these are flown without a target, too, and `TargetLost` would end them in
      // their first frame.
      return New<AIPlaneState_FreeFly>(type, 0);
    case FarFreeFly:
    case MidFreeFly:
    case NearFreeFly:
      return New<AIPlaneState_FreeFly>(type, TargetLost | Distance);
    case Init:
      return New<AIPlaneState_Init>();

    case MidAdjustDir:
      return New<AIPlaneState_Attack>(type, TargetLost | Distance);
    case NearFaceRush:
    case NearDownSpeedAttack:
    case NearDownSpeedAttackGround:
      return New<AIPlaneState_Attack>(type, Places);
    case NearSpiralL:
      return New<AIPlaneState_Attack>(type, Places, kBeside * kLeft);
    case NearSpiralR:
      return New<AIPlaneState_Attack>(type, Places, kBeside);
    case UpSpeedThruPreL:
      return New<AIPlaneState_UpSpeedThruPre>(type, -1);
    case UpSpeedThruPreR:
      return New<AIPlaneState_UpSpeedThruPre>(type, 1);
    case FitBeCannonHitL2R:
      // Although the table has areas and a least distance of 300 for this state, they count only
      // when it is drawn. Crossing the nose or coming closer doesn't end it.
      return New<AIPlaneState_Attack>(type, TargetLost, kAcross * kLeft);
    case FitBeCannonHitR2L:
      return New<AIPlaneState_Attack>(type, TargetLost, kAcross);
    case MidDownSpeedMissileFire:
    case MidRegSpeedMissileFire:
    case MidUpSpeedMissileFire:
      // The target has to stay in areas 1 and 8, as seen by the pilot. His own area is free in the
      // table, so `OwnArea` would add nothing.
      return New<AIPlaneState_MidMissileFire>(type, TargetLost | Distance | TargetArea, 15, 30);
    case NearSidelingRush:
      return New<AIPlaneState_MidMissileFire>(type, Places, 30, 45);
    case NearDownSpeedRotate:
    case NearRegSpeedRotate:
    case NearUpSpeedRotate:
      return New<AIPlaneState_NearRotate>(type);

    case FarTrace:
    case MidMoveAway:
    case MidMoveAwayGround:
    case NearMoveAwayGround:
      // The band decides what `Distance` means: `FarTrace` ends once the target is within the
      // missiles' range, `MidMoveAway` also when it is beyond it.
      return New<AIPlaneState_MoveAway>(type, TargetLost | Distance);
    case NearMoveAway:
      return New<AIPlaneState_MoveAway>(type, TargetLost | Distance | TargetArea);
    case NearBacksideAdjustDis:
      return New<AIPlaneState_MoveAway>(type, TargetLost | Distance | OwnArea);
    case LowAiNearMoveAway:
    case LowAiMidMoveAway:
      return New<AIPlaneState_MoveAway>(type, TargetLost);
    case MoveAwayMeleeCenter:
      // Goes on when the target is lost, since its watches are empty.
      return New<AIPlaneState_MoveAway>(type, 0);

    case Flag_Capturing:
    case Flag_Holding:
    case Flag_Recapture:
      return New<AIPlaneState_Flag>(type);
    case Flag_Protect:
      return New<AIPlaneState_Flag_Protect>();

    case GlobalFlagTrigger:
      return New<AIPlaneGlobalState_GlobalFlagTrigger>();
    case GlobalFirst:
      return New<AIPlaneGlobalState_GlobalFirst>();
    case SpeedAdjust:
      return New<AIPlaneGlobalState_SpeedAdjust>();
    case AvoidObstacleV5:
      return New<AIPlaneGlobalState_AvoidObstacleV5>();
    case AvoidOutRange:
      return New<AIPlaneGlobalState_AvoidOutRange>();
    case GlobalAerobatic:
      return New<AIPlaneGlobalState_GlobalAerobatic>();
    case GlobalEtcTrigger:
      return New<AIPlaneGlobalState_GlobalEtcTrigger>();

    case Fire_PrepareFire:
      return New<AIPlaneFireState_PrepareFire>();
    case Fire_FireMissile:
      return New<AIPlaneFireState_FireMissile>();
    case Fire_FireCannon:
      return New<AIPlaneFireState_FireCannon>();
    case SearchTarget_Default:
      return New<AIPlaneSearchTarget_Default>();
    // Types without a case, `Null` among them, give a null reference, so a new state needs its
    // case here.
    default:
      return nullptr;
  }
}
