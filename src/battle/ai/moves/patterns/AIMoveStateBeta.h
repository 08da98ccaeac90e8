#pragma once
#include <glm/gtc/quaternion.hpp>

#include "battle/ai/moves/AIMoveStateType.h"
#include "battle/ai/moves/State.h"

struct AIMoveStateParam;

/// A move around the target. This class holds a heading for some seconds; derived ones fly shapes of their own.
class AIMoveStateBeta : public State {
 public:
  explicit AIMoveStateBeta(AIMoveStateType moveStateType);

  const AIMoveStateType MSType;
  /// How much faster than usual the pilot flies.
  float SpeedScale = 1;

  void AIEnter(AIEntity& entity) override;
  /// Begins an attack when it is time for one. Else the move goes on.
  bool AIExcute(AIEntity& entity) final;
  void AIExit(AIEntity& entity) override;

 protected:
  virtual void Fly(AIEntity& entity);

  /// Only for moves near the target or across its way, which have a twin on the other side.
  bool IsLeft() const;
  void JudgeSpeedUp(const AIEntity& entity);
  float GetRandomSustainTime() const;
  /// Where the file says that the move leads.
  glm::quat GetRotationByMoveStateType(const AIEntity& entity) const;
  /// The octant around the target in which the pilot is; 0 without a target.
  static int DetectTargetArea(const AIEntity& entity);
  static double SecondsIn(const AIEntity& entity);
  /// Turns the plane towards `lastRunAwayQuaternion`.
  static void Steer(AIEntity& entity);

  float _sustainTime = 0;

 private:
  const AIMoveStateParam* const _param;  // none for a move that the file lacks
};
