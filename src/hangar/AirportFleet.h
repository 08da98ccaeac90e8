#pragma once
#include <string>

#include "engine/type/Value.h"

/// The planes of a player on the airfield.
class AirportFleet {
 public:
  static void EnterAirportFleet_MyFleet();
  static void EnterAirportFleet_OtherPlayer(const Dictionary& fleet, const std::string& otherPlayerAlias);
};
