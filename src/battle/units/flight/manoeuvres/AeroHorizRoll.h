#pragma once
#include <glm/vec3.hpp>

#include "battle/units/flight/manoeuvres/BaseAero.h"

/// Two turns about the plane's own length, while it slides aside. The player goes on steering.
class AeroHorizRoll : public BaseAero {
 public:
  void Prepare() override;
  void Update() override;
  void ResetEnd(bool normalEnd) override;

 private:
  void Roll();
  void Settle();

  float _side = 1;       // 1: to the left
  float _leftSpeed = 0;  // units a second along the plane's x axis
  float _initBank = 0;   // of the model, when it began
  // Where the camera was then: both fade out. Later it returns with these velocities.
  glm::vec3 _initPos{0}, _initAngles{0};
  glm::vec3 _velocity{0}, _turnVelocity{0};
  float _settled = 0;    // seconds since the turns are over
  bool _isFree = false;  // the next manoeuvre may begin
  bool _isSendEndMsg = false;
};
