#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec2.hpp>

#include "battle/ai/states/AIPlaneEntity.h"

class AIEntity;
class MissileTrace;

/// How the game's pilots see what is around them, and how they turn their planes. Angles are degrees.
class AIUtilities {
 public:
  // ---- where things are
  /// The eighth of the horizon in which a point lies: 1 to 4 on the viewer's right, from ahead to behind; 8 to 5 on his
  /// left, which also has what is exactly ahead or behind. 1 without a viewer.
  static int CalcRelativeArea(const Ref<SceneObject>& viewerTrans, glm::vec3 point);
  /// The mask has a bit for each area; 0 has them all.
  static bool IsInArea(int curArea, int areaRangeMask);

  // ---- turning, by so many degrees a second
  static void RotateTowardPosition(IAIPlaneEntity& srcEntity, glm::vec3 targetPosition, float rotateSpeed);
  static void RotateTowardRotation(IAIPlaneEntity& srcEntity, const glm::quat& destQua, float rotateSpeed);
  /// Almost straight up, without turning aside.
  static glm::quat Upwards(const IAIPlaneEntity& entity);
  /// How far the model leans while `destQua` is still ahead.
  static float getRotateZ_new(const glm::quat& preQua, const glm::quat& destQua);

  // ---- chance
  /// A point ahead, within the arena.
  static glm::vec3 CalcRandomTargetPoition(const IAIPlaneEntity& entity);
  static float CalcRandomAxisValue(float cur, float normalized, float min, float max);
  /// Somewhere on a circle around the middle.
  static glm::vec2 CalcRandomRotateAngle(float minAngle, float maxAngle);

  /// The first missile within a distance that is after him.
  static Ref<MissileTrace> FindChasingMissile(const IAIPlaneEntity& entity, float distance, bool onlyBehind = false);

  // ---- pilots who fly by moves, and their targets; false without one
  /// Near enough and ahead.
  static bool CanSeeTarget(const AIEntity& srcEntity);
  static bool isInCannonCondition(const AIEntity& srcEntity);
  /// The pilot is behind his target.
  static bool isBackOfTarget(const AIEntity& srcEntity);
  /// He flies ahead of it, the same way.
  static bool isFrontOfTarget(const AIEntity& srcEntity);
  static bool IsFaceTarget(const AIEntity& srcEntity);
  /// He may and wants to.
  static bool CanFireMissile(const AIEntity& srcEntity);
  /// Towards where a bullet would meet the target.
  static void setRotateDirection_predict(AIEntity& srcEntity, float rotateSpeed);

  // ---- pilots that are state machines
  /// Some turn back with half a loop when their way leads behind them.
  static void TryAerobaticWhenMoveAway(AIPlaneEntity& entity, glm::vec3 targetPosition);
  static bool IsRecaptureFlag(const AIPlaneEntity& entity);
  static bool IsCloseToRecaptureFlag(const AIPlaneEntity& entity);
};
