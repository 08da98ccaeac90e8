/*
 * Keeps the pilot supplied with a target, from three sides that all end in SetAttackTarget. Excute
 * searches on timers and as soon as a target is lost; OnApplyDamage lets him turn on an attacker
 * at once; and where bases are defended, damaged buildings set a switch that waits for a random
 * delay. Only one such switch can wait, and Excute has to keep running for it to happen. Timers
 * and trigger blocks keep each of these from repeating too often.
 */
#include "battle/ai/states/AIPlaneSearchTarget_Default.h"

#include <algorithm>

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/units/UnitManager.h"
#include "config/modes/GameModeHelper.h"
#include "engine/object/Clock.h"
#include "engine/object/Random.h"

static constexpr float kSearchInterval = 8;
static constexpr double kCheckBuildingInterval = 5;
static constexpr float kDamaged = 0.5f;

static bool IsBaseDefense() { return GameModeHelper::IsBaseDefenseBattle(BattleContext::GameMode); }
static float SqrDistance(const AIPlaneEntity& entity, const UnitManager& unit) {
  const glm::vec3 way = unit.Owner().Position() - entity.AITrans->Position();
  return glm::dot(way, way);
}

/// Chooses an enemy by chance: the more attractive ones are more likely.
static void SearchTargetByWeight(AIPlaneEntity& entity) {
  // Null units, friends and the dead weigh 0, so the draw cannot fall on them.
  const auto weight = [&](const Ref<UnitManager>& unit) {
    return entity.IsEnemy(unit) ? entity.CalcTargetWeight(unit) : 0;
  };
  float total = 0;
  for (const auto& unit : BattleContext::GetAllUnits()) total += weight(unit);
  float draw = Random::Range(0.f, total);
  // Walks the units in the order in which they were summed. With weights 2, 0 and 6 and a draw of
  // 5, the first leaves 3, the second leaves 3, and the third is chosen because 3 < 6.
  const auto found = std::ranges::find_if(BattleContext::GetAllUnits(), [&](const auto& unit) {
    const float own = weight(unit);
    if (draw < own) return true;
    draw -= own;
    return false;
  });
  // With no enemy to choose, the target is cleared.
  entity.SetAttackTarget(found == BattleContext::GetAllUnits().end() ? nullptr : *found);
}

/// The better the pilot's present target is beside the others, the likelier he looks for another one.
static bool WantsToSwitch(const AIPlaneEntity& entity) {
  float most = 0;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (unit && unit != entity.AttackTargetUnit) most = std::max(most, entity.CalcTargetWeight(unit));
  }
  // A present weight of 2 beside a best of 4 gives a chance of 0.75; from two thirds of the best
  // on, the search is certain. The test of most also guards the division.
  return most > 0 && Random::Range(0.f, 1.f) < 1.5f * entity.CalcTargetWeight(entity.AttackTargetUnit) / most;
}

void AIPlaneSearchTarget_Default::Enter(AIPlaneEntity&) {
  const double now = Clock::Game();
  // Random starts spread the searches of pilots who enter together over different frames.
  _nextSearchTargetTime = now + Random::Range(0.f, kSearchInterval);
  _nextSwitchTargetTime = now + Random::Range(0.f, kSearchInterval);
  _nextCheckEnemyBaseBuildingTime = now + kCheckBuildingInterval;
}

bool AIPlaneSearchTarget_Default::Excute(AIPlaneEntity& entity) {
  // Comes before HasTarget, so that a switch made now already counts in this frame.
  CheckDelayedSwitch(entity);
  if (IsBaseDefense()) CheckEnemyBaseBuilding(entity);
  const double now = Clock::Game();
  const bool hasTarget = entity.HasTarget();
  if (hasTarget) {
    if (now > _nextSwitchTargetTime) {
      // Moved on before the decision, so staying with the target also lasts a whole interval.
      _nextSwitchTargetTime = now + kSearchInterval;
      if (WantsToSwitch(entity)) SearchTargetByWeight(entity);
    }
  } else if (_hasTargetLastFrame) {
    // A target lost since the last frame is replaced at once, without the draw for success. If
    // nothing is found, the timed search below takes over.
    SearchTargetByWeight(entity);
  } else if (now > _nextSearchTargetTime) {
    _nextSearchTargetTime = now + kSearchInterval;
    if (Random::Range(0.f, 1.f) < entity.BehaviourParam.searchTargetSucProb) SearchTargetByWeight(entity);
  }
  // hasTarget was read before the searches, so a target found now is recorded in the next frame.
  _hasTargetLastFrame = hasTarget;
  return false;
}

// ---------------------------------------------------------------- where bases are defended

void AIPlaneSearchTarget_Default::SwitchLater(int hashCode) {
  // A new call replaces a switch that is still waiting.
  _switchTargetDelay = Random::Range(0.f, 5.f);
  _delayTargetHashCode = hashCode;
}
void AIPlaneSearchTarget_Default::CheckDelayedSwitch(AIPlaneEntity& entity) {
  // Zero or less means that nothing waits. The delay stays there once it has run out, so each
  // switch happens once.
  if (_switchTargetDelay <= 0) return;
  _switchTargetDelay -= Clock::Frame();
  if (_switchTargetDelay > 0) return;
  // The unit is looked up only now, since it may have died or gone during the delay.
  if (const auto unit = BattleContext::GetUnit(_delayTargetHashCode); entity.IsEnemy(unit)) {
    entity.SetAttackTarget(unit);
  }
}

void AIPlaneSearchTarget_Default::CheckEnemyBaseBuilding(AIPlaneEntity& entity) {
  constexpr float kNear = 2000 * 2000;
  // A fruitless check is repeated after 5 seconds; a find blocks the trigger for 15.
  if (Clock::Game() < _nextCheckEnemyBaseBuildingTime || entity.IsBlockTrigger(AIPlaneTriggerType::T26)) return;
  _nextCheckEnemyBaseBuildingTime = Clock::Game() + kCheckBuildingInterval;
  const auto& units = BattleContext::GetAllUnits();
  // Takes the first match in the list, not the nearest. IsEnemy must stay in front, as it rejects
  // null units.
  const auto building = std::ranges::find_if(units, [&](const auto& unit) {
    return entity.IsEnemy(unit) && unit->UnitType == Tarn::UnitType::Building &&
           unit->Action->GetHpProgress() < kDamaged && SqrDistance(entity, *unit) < kNear;
  });
  if (building == units.end()) return;
  entity.SetBlockTrigger(AIPlaneTriggerType::T26, 15);
  SwitchLater((*building)->HashCode);
}

/// The pilot turns on whoever damages a building of his side.
void AIPlaneSearchTarget_Default::DefendBase(AIPlaneEntity& entity, int sufferHashCode, int attackerHashCode) {
  constexpr float kNear = 5000 * 5000;
  if (entity.IsBlockTrigger(AIPlaneTriggerType::T25)) return;
  const auto building = BattleContext::GetUnit(sufferHashCode);
  if (!building || !building->IsAlive() || building->UnitType != Tarn::UnitType::Building || entity.IsEnemy(building)) {
    return;
  }
  // Set before health and distance are tested, so that a stream of hits on a sound or distant
  // building is judged only once in 5 seconds.
  entity.SetBlockTrigger(AIPlaneTriggerType::T25, 5);
  if (building->Action->GetHpProgress() >= kDamaged || SqrDistance(entity, *building) >= kNear) return;
  entity.SetBlockTrigger(AIPlaneTriggerType::T25, 15);
  // The attacker is not checked here; CheckDelayedSwitch does that after the delay.
  SwitchLater(attackerHashCode);
}

// ---------------------------------------------------------------- hits

void AIPlaneSearchTarget_Default::OnApplyDamage(AIPlaneEntity& entity, int sufferHashCode, int attackerHashCode) {
  const UnitManager& own = *entity.PlaneAction->UnitManager;
  if (!own.IsAlive()) return;
  // Hits on any unit come this way, as the victim may be a building.
  if (IsBaseDefense()) DefendBase(entity, sufferHashCode, attackerHashCode);
  const auto attacker = BattleContext::GetUnit(attackerHashCode);
  if (sufferHashCode == own.HashCode && attacker && attacker->IsAlive()) FightBack(entity, attacker);
}

/// The pilot may turn on whoever hits him, even on a friend.
void AIPlaneSearchTarget_Default::FightBack(AIPlaneEntity& entity, const Ref<UnitManager>& attacker) {
  const double now = Clock::Game();
  if (now < _nextFightbackTargetTime) return;
  // Holds even if he then keeps his target; a real switch extends it to 15 seconds below.
  _nextFightbackTargetTime = now + 5;
  if (entity.HasTarget()) {
    if (attacker == entity.AttackTargetUnit) return;
    const float other = entity.CalcTargetWeight(attacker),
                all = other + entity.CalcTargetWeight(entity.AttackTargetUnit);
    // An attacker of weight 3 against a present target of weight 1 wins with a chance of 0.75.
    // Without a target, or when both weigh 0, he turns on the attacker without a draw.
    if (all > 0 && Random::Range(0.f, 1.f) >= other / all) return;
  }
  entity.SetAttackTarget(attacker);
  _nextFightbackTargetTime = now + 15;
}
