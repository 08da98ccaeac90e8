#pragma once
#include "server/player/JsonProfile.h"

/// What teams want to know of the player, also while he is in none.
class TeamEtcProfile : public JsonProfile {
 public:
  static constexpr const char* ReplyKey = "TeamEtc";

  /// The plane that the player shows in his team's fleet.
  int FleetPlaneId = 0, FleetCoatId = 0;
  void SetTeamFleetPlane(int planeId, int coatId);

  /// A player who has left a team has to wait for some time, which is short for new players. `leftTime` gets the
  /// seconds that are left of it.
  bool CanJoinOrCreatTeam(int64_t& leftTime) const;
  bool IsNewbie() const;

  /// Replaces a plane that there isn't, and a coat that doesn't suit the plane.
  static void RepairFleetPlane(int& planeId, int& coatId);

 protected:
  void Load(const std::string& jsonContent) override;

 private:
  double Age() const;

  int64_t _leftTeamTime = 0, _createTime = 0;  // seconds since 1970; 0: never
};
