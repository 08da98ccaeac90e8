/*
 * Flies the states of a flag battle: to the enemy's flag, home with it, after the own flag, or as
 * an escort beside the carrier. `IsOver` ends a state as soon as the flags no longer call for it.
 * It runs before `AimPoint` in each frame, and thus also guards the flags, base and carrier that
 * the aim points use without a test.
 */
#include "battle/ai/states/behaviour/AIPlaneState_Flag.h"

#include <vector>

#include "battle/ai/states/AIPlaneEntity.h"
#include "battle/ai/states/AIPlaneStateMachine.h"
#include "battle/ai/units/AIPlaneAction.h"
#include "battle/flow/BattleContext.h"
#include "battle/flow/BattleFlagMgr.h"
#include "battle/units/UnitHierarchyKeeper.h"
#include "battle/units/UnitManager.h"
#include "engine/object/Clock.h"
#include "engine/object/Maths.h"
#include "engine/object/Random.h"

using enum AIPlaneStateType;

static Camp CampOf(const AIPlaneEntity& entity) { return entity.PlaneAction->UnitManager->Camp; }
static bool IsCarried(const Ref<BattleFlag>& flag) { return flag && flag->flagStatus == BattleFlagStatus::Moving; }

void AIPlaneState_Flag::Begin(AIPlaneEntity&) {
  Substep = 0;
  // The object is used again, so all timers start anew. The checks are staggered: at once, after
  // one second and after two.
  _nextCheckTime = Clock::Game();
  _nextCheckForwardTime = Clock::Game() + 1;
  _nextCheckStraightFlyTime = Clock::Game() + 2;
  _straightFlyTime = 0;
}
// `AimPoint` blocks this trigger for a very long time; without the reset the block would outlast
// the state.
void AIPlaneState_Flag::Exit(AIPlaneEntity& entity) { entity.SetBlockTrigger(AIPlaneTriggerType::T06, 0); }

bool AIPlaneState_Flag::IsOver(const AIPlaneEntity& entity) const {
  const Camp camp = CampOf(entity);
  const auto enemyFlag = BattleFlagMgr::GetEnemyBattleFlag(camp);
  // Capturing is over once somebody carries the enemy's flag, holding once nobody does, and
  // recapturing once the own flag is back at its base.
  if (StateType == Flag_Capturing) return !enemyFlag || IsCarried(enemyFlag);
  if (StateType == Flag_Holding) return !BattleFlagMgr::GetBattleFlagBase(camp) || !IsCarried(enemyFlag);
  const auto ownFlag = BattleFlagMgr::GetBattleFlag(camp);
  return !ownFlag || ownFlag->flagStatus == BattleFlagStatus::AtTheBase;
}
glm::vec3 AIPlaneState_Flag::Destination(const AIPlaneEntity& entity) const {
  const Camp camp = CampOf(entity);
  if (StateType == Flag_Holding) return BattleFlagMgr::GetBattleFlagBase(camp)->position;
  return (StateType == Flag_Capturing ? BattleFlagMgr::GetEnemyBattleFlag(camp) : BattleFlagMgr::GetBattleFlag(camp))
      ->position;
}

glm::vec3 AIPlaneState_Flag::AimPoint(AIPlaneEntity& entity) {
  constexpr float kClose = 500, kVeryClose = 1000, kLinedUp = 1, kForHours = 36000;
  const double now = Clock::Game();
  const glm::vec3 point = Destination(entity), way = point - entity.AITrans->Position();
  const glm::vec3 ahead = entity.AITrans->Forward();
  const float distance = glm::length(way);

  if (StateType == Flag_Recapture && now > _nextCheckTime) {
    // Step 1 is for an own flag that nobody carries, less than 1000 away. It is kept for three
    // seconds, while step 0 is looked at again after half a second.
    Substep = !IsCarried(BattleFlagMgr::GetBattleFlag(CampOf(entity))) && distance < kVeryClose ? 1 : 0;
    _nextCheckTime = now + (Substep == 1 ? 3 : 0.5);
  }
  if (now > _nextCheckForwardTime) {
    _nextCheckForwardTime = now + 1;
    if (distance < kClose && Angle(way, ahead) < kLinedUp) entity.SetBlockTrigger(AIPlaneTriggerType::T06, kForHours);
  }
  // Slows down in the second half of the state: entered at 100 and due to end at 120, from 110 on.
  if (now > enterStateTime + (exitTime - enterStateTime) / 2) entity.SpeedStatus = AIPlaneSpeedStatus::down;

  // Once he is past the point, the pilot first gains some distance.
  if (now >= _straightFlyTime && now > _nextCheckStraightFlyTime) {
    _nextCheckStraightFlyTime = now + 2;
    // A negative product means that the point is behind him. Turning at once could keep him
    // circling around it.
    if (glm::dot(way, ahead) < 0 && distance < kClose) {
      _straightFlyTime = now + 3;
      // If he passes the point at 10, he flies straight until 13 and isn't checked again until
      // after 15, which leaves him two seconds to turn back.
      _nextCheckStraightFlyTime = _straightFlyTime + 2;
    }
  }
  return now < _straightFlyTime ? FarPoint(entity, ahead, glm::vec2(0)) : point;
}

// ---------------------------------------------------------------- escorts

void AIPlaneState_Flag_Protect::Begin(AIPlaneEntity& entity) {
  if (const auto flag = BattleFlagMgr::GetEnemyBattleFlag(CampOf(entity)); IsCarried(flag)) {
    _friendNeedProtect = BattleContext::GetUnit(flag->hashCode);
  }
  // Integer ranges leave out their upper end, as the index in `FindRandomTarget` needs. So this is
  // 75 to 104 degrees, to either side with equal chance.
  _rotateAngle = static_cast<float>(Random::Range(75, 105) * (Random::Range(0, 2) == 0 ? -1 : 1));
  _distance = static_cast<float>(Random::Range(200, 400));
  _nextCheckEnemyTime = Clock::Game() + 2;
}
bool AIPlaneState_Flag_Protect::IsOver(const AIPlaneEntity& entity) const {
  return !IsCarried(BattleFlagMgr::GetEnemyBattleFlag(CampOf(entity))) || !_friendNeedProtect ||
         !_friendNeedProtect->IsAlive();
}

static Ref<UnitManager> FindRandomTarget(const AIPlaneEntity& entity) {
  constexpr float kNear = 3000;
  std::vector<Ref<UnitManager>> found;
  for (const auto& unit : BattleContext::GetAllUnits()) {
    if (!entity.IsEnemy(unit)) continue;
    // Measured from the escort himself, not from the carrier.
    if (glm::distance(unit->Owner().Position(), entity.AITrans->Position()) < kNear) found.push_back(unit);
  }
  return found.empty() ? nullptr : found[Random::Range(0, static_cast<int>(found.size()))];
}
glm::vec3 AIPlaneState_Flag_Protect::AimPoint(AIPlaneEntity& entity) {
  const SceneObject& carrier = *_friendNeedProtect->Keeper->Root;
  // Turned from the carrier's heading, so the place moves along with it: roughly abreast, 200 to
  // 399 away.
  const glm::vec3 beside = carrier.Position() + Normal(Euler(0, _rotateAngle, 0) * carrier.Forward()) * _distance;
  if (Clock::Game() > _nextCheckEnemyTime) {
    _nextCheckEnemyTime = Clock::Game() + 2;
    if (const auto enemy = FindRandomTarget(entity)) {
      entity.SetAttackTarget(enemy);
      // The target is set first, as the new draw depends on it. Without an enemy nearby the escort
      // goes on.
      entity.MajorStateMachine->ReselectState();
    }
  }
  return beside;
}
