#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "battle/units/flight/tuning/BaseParams.h"

/// How the player's plane flies. In degrees, seconds and units; a curve tells the share of the full value by the share
/// of the full deflection.
class FlyParams : public BaseParams {
 public:
  // ---- how the model tilts, beside the way that the plane really flies
  glm::vec3 modelRotationTime{0.1f, 1, 0.985f};  // smooths its pitch and yaw
  float modelRotationZForwardTime = 0.91f;       // files have it, nothing needs it
  glm::vec3 cameraPositionTime{0.16f, 0.1f, 0.2f};
  float modelDownMaxAngleX = 5.76f;
  float modelUpMaxAngleX = 5.7f;
  float modelMaxAngleZ = 70;
  float modelMaxAngleZUpTime = 1;  // the full bank is allowed 1 / this after a start
  float modelRotateZDelay = 0;
  float modelAngleDeltaThresholdZ = 65;  // it banks faster where more than this is missing
  float modelRotateSpeedZ = 200;
  float modelMaxAngleY = 3;

  // ---- the camera behind it
  float cameraUpAngleX = 1.91f;
  float cameraDownAngleX = 2.19f;
  float cameraAngleXTime = 0.1f;
  float cameraAngleUpTime = 2.5f;
  float modelAngleUpTime = 2.5f;  // degrees a second by which its pitch is allowed to grow after a start
  float cameraMaxPositionX = 2.06f;
  float cameraPositionXUpTime = 2.5f;  // units a second, likewise
  float cameraPositionXBlockSpeed = 5;
  float cameraPositionXBlockDistance = 0.8f;
  float cameraUpPositionZ = 0;
  float cameraDownPositionZ = 0;

  // ---- steering
  float directionSmoothTime = 0.1f;
  int inputSmoothCacheCnt = 6;  // a new reading of the tilt weighs 1 / this
  float sensitivity = 1;
  glm::vec2 maxAcceleration{0.3946309f, 0.4369127f};  // in g: a full deflection
  float thresholdAngleZ = 2;                          // wings are levelled from here on,
  glm::vec2 thresholdNeutral{0.3f, 0.15f};            // while the player steers no more than this,
  float thresholdAcceleration = 5;                    // or lets go, so that the direction turns by this

  // ---- speed
  float planeMaxSpeed = 220;
  float planeSpeed = 180;
  float planeMinSpeed = 150;
  float planeGravitySpeed = 36;
  glm::vec2 planeRotateSpeed{43, 43};  // up and down, and to the sides; each plane has its own
  KeyCurve CameraSpeedUpCurve = Ramp();
  float speedUp = 0;
  float speedUpTime = 0.96f;
  float speedDownTime = 0.3f;
  float adjustFromSpeedUpTime = 0.2f;
  float adjustFromSpeedDownTime = 0.3f;
  float adjustRotateSpeedTime = 0.6f;
  float addRotateSpeed = 10;  // a slow plane turns faster
  float rotateSpeedUpTime = 0.6f;
  float cameraSpeedDownPositionZ = 1.8f;
  float cameraSpeedUpPositionZ = -7.8f;
  float cameraSpeedDownTime = 0.17f;
  float cameraSpeedUpTime = 0.4f;
  float cameraAdjustSpeedUpTime = 0.25f;
  float cameraAdjustSpeedDownTime = 0.3f;

  // ---- by how far the player steers
  KeyCurve animationClip = Ramp();           // how fast the plane turns
  KeyCurve modelRotateValueCurveX = Ramp();  // how far the model pitches,
  KeyCurve modelRotateValueCurveZ = Ramp();  // banks,
  KeyCurve modelRotateSpeedCurveZ = Ramp();  // (how fast, by the share of the bank that is missing)
  KeyCurve modelRotateValueCurveY = Ramp();  // and yaws
  KeyCurve cameraPositionValueCurveX = Ramp();
};
