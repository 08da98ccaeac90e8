#pragma once
#include "engine/type/Value.h"
#include "hangar/airfield/AirportPlanesArrangement.h"

class TeamProfile;

enum class AirportFleetOwner { Player = 0, PlayerTeam = 1, OtherTeam = 2, OtherPlayer = 3 };

/// Whose planes stand on the airfield. The player gets there through the loading scene.
class AirportFleet {
 public:
  static void EnterAirportFleet_MyFleet();
  /// A plane of each member.
  static void EnterAirportFleet_TeamFleet(bool isMyTeam, const Ref<TeamProfile>& team);
  /// `fleet` has a coat for each plane, by its id or by its code in old versions. Without any the basic plane is shown.
  static void EnterAirportFleet_OtherPlayer(const Dictionary& fleet, const std::string& otherPlayerAlias);
  /// To the planes of `FleetOwner`.
  static void EnterAirport();

  static AirportFleetOwner FleetOwner;
  static std::string GetOwnerName();
  static std::vector<PlaneArrangementInfo> DisplayPlanes();

 private:
  static std::vector<PlaneArrangementInfo> OwnPlanes();
  static std::vector<PlaneArrangementInfo> TeamPlanes();

  static Ref<TeamProfile> tmpTeamProfile;
  static std::vector<PlaneArrangementInfo> otherPlayerInfos;
  static std::string otherPlayerAlias;
};
