#include "hangar/AirportFleet.h"

#include "engine/type/Log.h"
#include "ui/pages/TipsMar.h"

void AirportFleet::EnterAirportFleet_MyFleet() {
  NotBuilt("AirportFleet.EnterAirportFleet_MyFleet");
  TipsMar::Create("ComingSoon");
}
void AirportFleet::EnterAirportFleet_OtherPlayer(const Dictionary&, const std::string&) {
  NotBuilt("AirportFleet.EnterAirportFleet_OtherPlayer");
}
