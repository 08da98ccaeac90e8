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
  /// The mask has a bit for each area; 0 stands for all of them.
  static bool IsInArea(int curArea, int areaRangeMask);

  // ---- turning, by so many degrees a second
  static void RotateTowardPosition(IAIPlaneEntity& srcEntity, glm::vec3 targetPosition, float rotateSpeed);
  static void RotateTowardRotation(IAIPlaneEntity& srcEntity, const glm::quat& destQua, float rotateSpeed);
  /// Almost straight up, without turning aside.
  static glm::quat Upwards(const IAIPlaneEntity& entity);
  /// How far the model leans into the turn while the plane still has to turn to `destQua`.
  static float getRotateZ_new(const glm::quat& preQua, const glm::quat& destQua);

  // ---- chance
  /// A point ahead, within the arena.
  static glm::vec3 CalcRandomTargetPoition(const IAIPlaneEntity& entity);
  static float CalcRandomAxisValue(float cur, float normalized, float min, float max);
  /// A turn about the x and y axes in a random direction, by `minAngle` to `maxAngle` degrees.
  static glm::vec2 CalcRandomRotateAngle(float minAngle, float maxAngle);

  /// The first missile within `distance` that follows the pilot's plane.
  static Ref<MissileTrace> FindChasingMissile(const IAIPlaneEntity& entity, float distance, bool onlyBehind = false);

  // ---- pilots who fly by moves, and their targets; false for a pilot without a target
  /// The target is near enough and ahead.
  static bool CanSeeTarget(const AIEntity& srcEntity);
  static bool isInCannonCondition(const AIEntity& srcEntity);
  /// The pilot is behind his target.
  static bool isBackOfTarget(const AIEntity& srcEntity);
  /// The pilot flies ahead of his target, in the same direction.
  static bool isFrontOfTarget(const AIEntity& srcEntity);
  static bool IsFaceTarget(const AIEntity& srcEntity);
  /// Enough time has passed since the pilot's last missile, and he wants to fire one: that is up to chance.
  static bool CanFireMissile(const AIEntity& srcEntity);
  /// Turns the plane towards where a bullet would meet the target.
  static void setRotateDirection_predict(AIEntity& srcEntity, float rotateSpeed);

  // ---- pilots that are state machines
  /// Some pilots turn back with half a loop when the place that they fly to lies behind them.
  static void TryAerobaticWhenMoveAway(AIPlaneEntity& entity, glm::vec3 targetPosition);
  static bool IsRecaptureFlag(const AIPlaneEntity& entity);
  static bool IsCloseToRecaptureFlag(const AIPlaneEntity& entity);
};
