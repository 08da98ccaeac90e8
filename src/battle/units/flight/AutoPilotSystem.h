#pragma once
#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

class FlyController;
class SceneObject;

/// Brings the player's plane back when it leaves the battlefield. He can't steer meanwhile.
class AutoPilotSystem {
 public:
  void Init(FlyController& controller) { _controller = &controller; }
  /// One frame.
  void AutoPilot();
  /// Call it when the plane is gone.
  void Stop();

  bool isAutoPiloting = false;
  /// Whether the plane is outside the battlefield. If so, tells the player.
  bool IsInAutoPolitingCondition() const;
  void StartAutoPiloting();
  /// The player steers again, from how the plane flies now.
  void EndAutoPiloting();

  // ---- the way back; a landscape may need another one
  static inline glm::vec3 centerPoint{0, 1500, 0};
  static inline float autoPilotingPersistTime = 2.5f;  // it takes at least so many seconds
  static inline float playerPilotPositionTime = 10;    // the more, the slower; the height comes four times as fast

 private:
  void PilotPosition();
  void PilotRotation();
  /// Turns `object` back to its rest position, step by step.
  static void Level(SceneObject& object, glm::vec3& velocity);

  FlyController* _controller = nullptr;
  double _startTime = 0;
  glm::quat _destQua{1, 0, 0, 0};
  glm::vec3 _planePositionVelocity{0}, _cameraPositionVelocity{0}, _modelAngleVelocity{0}, _cameraAngleVelocity{0};
};
