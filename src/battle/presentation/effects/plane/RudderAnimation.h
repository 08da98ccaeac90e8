#pragma once
#include "battle/presentation/effects/plane/SpeedListener.h"

struct RudderAngle;

enum class RudderType {
  Spoiler = 0,
  VerticalTrail = 1,
  HorizontalTrail = 2,
  Wing = 3,
  FrontHorizontalTrail = 4,
  None = 5
};

/// Moves a rudder, a flap or a speed brake of the player's plane as he steers. The part's name tells which it is.
class RudderAnimation : public SpeedListener {
 public:
  ::RudderType RudderType = ::RudderType::Spoiler;
  bool IsLeft = true, IsUp = true;
  std::string PlaneName;

  void Recognition();
  void SetUp(const RudderAngle& rudderAngle);

  void Validate() override;
  void Start() override;
  void Update() override;
  void OnDisable() override;

 protected:
  void OnSpeed(SpeedStatus status) override;

 private:
  void Brake();

  float _maxRotateAngleTail = 25, _maxRotateAngleWing = 90;
  glm::vec3 _speedDownAngle{60, 0, 0};
  glm::vec3 _angleSpoiler{0}, _angleSpoilerVelocity{0};
  float _angleTail = 0, _angleTailVelocity = 0, _angleWing = 0, _angleWingVelocity = 0;
  bool _speedDown = false;
};
