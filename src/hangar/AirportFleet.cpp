#include "hangar/AirportFleet.h"

#include "engine/type/Log.h"

void AirportFleet::EnterAirportFleet_MyFleet() { NotBuilt("AirportFleet.EnterAirportFleet_MyFleet"); }
void AirportFleet::EnterAirportFleet_OtherPlayer(const Dictionary&, const std::string&) {
  NotBuilt("AirportFleet.EnterAirportFleet_OtherPlayer");
}
