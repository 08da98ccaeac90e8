/*
 * Draws a pilot's next state from a fixed table by weighted chance. Each row says whether a target
 * is needed, in which areas both planes have to be and in which distance band, and the pilot's
 * weapon ranges turn that band into limits. The rows that fit get a weight from the config, by the
 * pilot's level, the target's kind and the melee mode; then one random number picks among them.
 * The same limits are handed out through `GetStateEnterCond`, so that a running state can test
 * whether it still fits.
 */
#include "battle/ai/states/AIStatePicker.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <iterator>

#include "battle/ai/AIUtilities.h"
#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIStateArgCfgData.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/CannonProperty.h"
#include "battle/units/MissileProperty.h"
#include "battle/units/UnitManager.h"
#include "config/CfgDataCollection.h"
#include "engine/object/Random.h"

namespace {

using enum AIPlaneStateType;

template <class... Areas>
constexpr int In(Areas... areas) {
  // Sets bit n for area n: In(1, 8) is 2 + 256 = 258. The order of the arguments doesn't matter.
  return ((1 << areas) | ...);
}
// `kAhead` and `kAside` share no area and together cover 1 to 8; `kBehind` is the part of `kAside`
// without 2 and 7.
constexpr int kAnywhere = 0, kAhead = In(1, 8), kAside = In(2, 3, 4, 5, 6, 7), kBehind = In(3, 4, 5, 6);
constexpr int kInFront = In(1, 2, 7, 8);

enum class Band { Any, Far, Mid, Near };  // beyond the missiles' range, between it and the cannon's, in the cannon's

// The band is only a name here, because its distances differ from pilot to pilot;
// `GetStateEnterCond` fills them in. That keeps the table constant and shared by all pilots.
struct Row {
  AIPlaneStateType Type;
  int NeedTarget, AreaMask_A, AreaMask_B;
  Band Distance;
  float Least = 0, Most = INFINITY;  // limits that are closer than those of the band
};
/// Draws go through them in this order.
constexpr Row kRows[] = {{NoTargetFreeFly, -1, kAnywhere, kAnywhere, Band::Any},
                         {FarFreeFly, 1, kAnywhere, kAnywhere, Band::Far},
                         {FarTrace, 1, kAnywhere, kAnywhere, Band::Far},
                         {MidFreeFly, 1, kAnywhere, kAnywhere, Band::Mid},
                         {MidDownSpeedMissileFire, 1, kAnywhere, kAhead, Band::Mid},
                         {MidRegSpeedMissileFire, 1, kAnywhere, kAhead, Band::Mid},
                         {MidUpSpeedMissileFire, 1, kAnywhere, kAhead, Band::Mid},
                         {MidAdjustDir, 1, kAnywhere, kAside, Band::Mid},
                         {MidMoveAway, 1, kBehind, kBehind, Band::Mid},
                         {MidMoveAwayGround, 1, kAnywhere, kAnywhere, Band::Mid},
                         {NearFreeFly, 1, kAnywhere, kAnywhere, Band::Near},
                         {NearFaceRush, 1, kAhead, kAhead, Band::Near},
                         {NearSidelingRush, 1, kAhead, kAhead, Band::Near},
                         {NearDownSpeedAttack, 1, kAside, kAhead, Band::Near, 300},
                         {NearDownSpeedAttackGround, 1, kAnywhere, kAhead, Band::Near, 500},
                         {NearDownSpeedRotate, 1, kAside, kAside, Band::Near},
                         {NearRegSpeedRotate, 1, kAside, kAside, Band::Near},
                         {NearUpSpeedRotate, 1, kBehind, kAside, Band::Near},
                         {NearMoveAway, 1, kBehind, kBehind, Band::Near},
                         {NearMoveAwayGround, 1, kAnywhere, kAnywhere, Band::Any, 0, 500},
                         {UpSpeedThruPreL, 1, In(5, 6), kAnywhere, Band::Near},
                         {FitBeCannonHitL2R, 1, In(7, 8), In(8, 1, 2, 3), Band::Near, 300},
                         {UpSpeedThruPreR, 1, In(3, 4), kAnywhere, Band::Near},
                         {FitBeCannonHitR2L, 1, In(1, 2), In(6, 7, 8, 1), Band::Near, 300},
                         {NearSpiralL, 1, kAhead, kAside, Band::Near},
                         {NearSpiralR, 1, kAhead, kAside, Band::Near},
                         {NearBacksideAdjustDis, 1, kAside, kAhead, Band::Any, 0, 300},
                         {MoveAwayMeleeCenter, 1, kAnywhere, kAnywhere, Band::Any},
                         {LowAiNearMoveAway, 1, kInFront, kAnywhere, Band::Near},
                         {LowAiMidMoveAway, 1, kInFront, kAnywhere, Band::Mid},
                         {Flag_Capturing, 0, kAnywhere, kAnywhere, Band::Any},
                         {Flag_Holding, 0, kAnywhere, kAnywhere, Band::Any},
                         {Flag_Protect, 0, kAnywhere, kAnywhere, Band::Any},
                         {Flag_Recapture, 0, kAnywhere, kAnywhere, Band::Any}};

// Relies on the enum: the flag states have to stand side by side, from `Flag_Capturing` to
// `Flag_Recapture`.
bool IsFlagState(AIPlaneStateType type) { return type >= Flag_Capturing && type <= Flag_Recapture; }

}  // namespace

// The weapon properties have to be there already when the picker is made, and the entity has to
// outlive it, as it is held by reference.
AIStatePicker::AIStatePicker(const AIPlaneEntity& aiEntity)
    : _entity(aiEntity),
      _cannonDistance(aiEntity.PlaneAction->CannonProperty->Distance),
      _lockDistance(aiEntity.PlaneAction->MissilePropertyToAir->LockDistance) {}

AIStateEnterCond AIStatePicker::GetStateEnterCond(AIPlaneStateType stateType) const {
  const auto* row = std::ranges::find(kRows, stateType, &Row::Type);
  // States that are never drawn, such as `FallBack`, have no row. They get no demands and no upper
  // limit, since the default of 0 would make any distance too far.
  if (row == std::end(kRows)) return {.MaxDistance = INFINITY};
  const float bandLeast = row->Distance == Band::Far ? _lockDistance : row->Distance == Band::Mid ? _cannonDistance : 0;
  const float bandMost = row->Distance == Band::Mid    ? _lockDistance
                         : row->Distance == Band::Near ? _cannonDistance
                                                       : INFINITY;
  // The narrower limit wins on both sides. With a cannon range of 800, `NearDownSpeedAttack` fits
  // from 300 to 800, while `NearBacksideAdjustDis`, in no band, fits from 0 to 300.
  return {row->NeedTarget, row->AreaMask_A, row->AreaMask_B, std::max(row->Least, bandLeast),
          std::min(row->Most, bandMost)};
}

AIPlaneStateType AIStatePicker::PickAIStateType() const {
  const bool hasTarget = _entity.HasTarget(), hasFlags = BattleContext::HasBattleFlag();
  const float distance = hasTarget ? std::sqrt(_entity.SqrDistanceToTarget()) : 0;
  const int areaA = hasTarget ? AIUtilities::CalcRelativeArea(_entity.AttackTarget, _entity.AITrans->Position()) : 0;
  const int areaB = hasTarget ? AIUtilities::CalcRelativeArea(_entity.AITrans, _entity.AttackTarget->Position()) : 0;
  const auto fits = [&](const Row& row) {
    if (IsFlagState(row.Type) && !hasFlags) return false;
    // 0 passes with or without a target; 1 and -1 have to agree with `hasTarget`.
    if (row.NeedTarget != 0 && (row.NeedTarget > 0) != hasTarget) return false;
    // Without a target the areas and the distance are mere placeholders of 0, which mustn't be
    // compared with a place.
    if (!hasTarget) return true;
    const AIStateEnterCond place = GetStateEnterCond(row.Type);
    return AIUtilities::IsInArea(areaA, place.AreaMask_A) && AIUtilities::IsInArea(areaB, place.AreaMask_B) &&
           distance >= place.MinDistance && distance <= place.MaxDistance;
  };

  std::array<std::pair<AIPlaneStateType, float>, std::size(kRows)> candidates;
  size_t count = 0;
  float total = 0;
  // One variable for the whole loop, which `Weight` may lower: if a row has three weights for a
  // pilot of level 5, the rows after it are read at level 3. Moving rows in `kRows` can therefore
  // change the weights.
  int level = _entity.BehaviourParam.behaviourLevel;
  for (const Row& row : kRows) {
    if (!fits(row)) continue;
    const float weight = Weight(row.Type, level);
    candidates[count++] = {row.Type, weight};
    total += weight;
  }
  // Each candidate owns a stretch as long as its weight. With the weights 2, 3 and 5 a draw of 6
  // passes the first (4 left) and the second (1 left) and picks the third.
  float draw = Random::Range(0.f, total);
  for (size_t i = 0; i < count; i++) {
    if (draw <= candidates[i].second) return candidates[i].first;
    draw -= candidates[i].second;
  }
  // Reached without candidates, or if rounding leaves the draw slightly above the last weight.
  return Null;
}

/// A state whose list of weights is too short lowers `level` for all that follow it, too.
float AIStatePicker::Weight(AIPlaneStateType type, int& level) const {
  const auto& arguments = CfgDataCollection::Get<AIStateArgCfgData>();
  const auto weights = arguments->stateProbDic.find(type);
  // A level below 1 would index before the list. A state without weights stays a candidate of
  // weight 0 and doesn't touch `level`.
  if (level < 1 || weights == arguments->stateProbDic.end()) return 0;
  level = std::min(level, static_cast<int>(weights->second.size()));
  float weight = weights->second[level - 1];
  if (_entity.HasTarget()) {
    // 1 and 2 are the kinds that `enemyTypeArgsHead` lists as columns.
    const bool isPlane = _entity.AttackTargetUnit->UnitType == Tarn::UnitType::Plane;
    weight *= arguments->EnemyTypeFactor(type, isPlane ? 1 : 2);
  }
  if (BattleContext::IsMeleeMode()) {
    const auto melee = arguments->meleeModeArgsDic.find(type);
    if (melee != arguments->meleeModeArgsDic.end()) weight *= melee->second;
  }
  return weight;
}
