#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "battle/ai/states/AIStatePicker.h"
#include "battle/ai/states/IAIPlaneState.h"

/// What a pilot flies for some seconds: he steers to a point, which may move. It ends early when it no longer fits
/// where he and his target are. How long and how fast he flies it stands in the table of `AIStateArgCfgData`.
class AIPlaneState_CfgState : public IAIPlaneState {
 public:
  /// What ends it early, besides its time.
  enum Watch {
    TargetLost = 1,
    Distance = 2,
    TargetArea = 4,
    OwnArea = 8,
    Places = TargetLost | Distance | TargetArea | OwnArea
  };

  AIPlaneState_CfgState(AIPlaneStateType stateType, int watches) : IAIPlaneState(stateType), _watches(watches) {}

  AIPlaneSpeedStatus SpeedStatus = AIPlaneSpeedStatus::regular;

  void Enter(AIPlaneEntity& entity) override;
  bool Excute(AIPlaneEntity& entity) override;

 protected:
  virtual void Begin(AIPlaneEntity&) {}
  virtual bool IsOver(const AIPlaneEntity& entity) const;
  virtual glm::vec3 AimPoint(AIPlaneEntity& entity) = 0;

  void SetDataOnEnter();
  /// A point far away in `direction`, which is first turned by so many degrees about the world's x and y axes.
  static glm::vec3 FarPoint(const AIPlaneEntity& entity, glm::vec3 direction, glm::vec2 turned);
  static glm::vec3 WayToTarget(const AIPlaneEntity& entity);

  double enterStateTime = 0, exitTime = 0;
  AIStateEnterCond _place;  // where it fits
  float _checkInterval = 1;

 private:
  bool StillFits(const AIPlaneEntity& entity) const;

  const int _watches;
  double _lastCheckTime = 0;
};
