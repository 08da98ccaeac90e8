#pragma once
#include <glm/vec3.hpp>
#include <map>
#include <string>

#include "engine/asset/Asset.h"

/// How far the rudders of one plane turn, in degrees. "Wing" is for rolling, "Tail" for pitching.
struct RudderAngle {
  std::map<std::string, glm::vec3> Spoiler;  // "Angle" for all speed brakes, or "Angle_Up" and "Angle_Down"
  std::map<std::string, float> HorizontalTrail, FrontHorizontalTrail, Wing;
  float VerticalTrail = 0;
};
using StringRudderAngleDictionary = std::map<std::string, RudderAngle>;

/// The rudder angles of all planes, by the names of their models: a settings object.
class RudderAngleData : public Asset {
 public:
  bool EnableSpeedDownEffect = true;
  StringRudderAngleDictionary RudderAngles;
};
