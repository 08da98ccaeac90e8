#include "hangar/airfield/AirportFleet.h"

#include "app/scenes/Level3.h"
#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "engine/object/Scene.h"
#include "engine/text/Text.h"
#include "engine/type/Type.h"
#include "messaging/TeamEtcProfile.h"
#include "messaging/TeamProfile.h"
#include "net/realtime/RealtimeClient.h"
#include "profiles/planes/CoatProfile.h"
#include "profiles/planes/PlaneProfile.h"
#include "profiles/records/CompatibleHelper.h"
#include "server/player/ProfileMgr.h"
#include "server/player/UserProfile.h"

AirportFleetOwner AirportFleet::FleetOwner = AirportFleetOwner::Player;
Ref<TeamProfile> AirportFleet::tmpTeamProfile;
std::vector<PlaneArrangementInfo> AirportFleet::otherPlayerInfos;
std::string AirportFleet::otherPlayerAlias;

void AirportFleet::EnterAirport() {
  if (RealtimeClient::Rooms()->Paused) return;  // a battle that begins goes first
  Level3::NextLevel = "JCPD";
  Scenes::Load("Level3");
}

void AirportFleet::EnterAirportFleet_MyFleet() {
  FleetOwner = AirportFleetOwner::Player;
  EnterAirport();
}
void AirportFleet::EnterAirportFleet_TeamFleet(bool isMyTeam, const Ref<TeamProfile>& team) {
  tmpTeamProfile = team;
  FleetOwner = isMyTeam ? AirportFleetOwner::PlayerTeam : AirportFleetOwner::OtherTeam;
  EnterAirport();
}

/// Another client may have sent anything: what this one does not know is left out.
static std::optional<PlaneArrangementInfo> ReadPlane(const std::string& plane, const Value& coat) {
  const int planeId = ParseNumber<int>(plane).value_or(CompatibleHelper::PlaneCode2Id(plane));
  if (!CfgDataCollection::Get<PlaneEtcInfoCfgData>()->IsValidPlane(planeId)) return {};
  const int coatId = coat.To(0);
  const bool isCoat = CfgDataCollection::Get<CoatCfgData>()->IsSuitCoat(planeId, coatId);
  return PlaneArrangementInfo{.planeId = planeId, .coatId = isCoat ? coatId : 0};
}

void AirportFleet::EnterAirportFleet_OtherPlayer(const Dictionary& fleet, const std::string& alias) {
  constexpr size_t kMost = 100;
  otherPlayerAlias = alias;
  otherPlayerInfos.clear();
  for (const auto& [plane, coat] : fleet) {
    const auto parked = ReadPlane(plane.Text, coat);
    if (parked && otherPlayerInfos.size() < kMost) otherPlayerInfos.push_back(*parked);
  }
  if (otherPlayerInfos.empty()) otherPlayerInfos.push_back({.planeId = PlaneProfile::BASE_PLANE});
  FleetOwner = AirportFleetOwner::OtherPlayer;
  EnterAirport();
}

std::vector<PlaneArrangementInfo> AirportFleet::DisplayPlanes() {
  if (FleetOwner == AirportFleetOwner::OtherPlayer) return otherPlayerInfos;
  return FleetOwner == AirportFleetOwner::Player ? OwnPlanes() : TeamPlanes();
}

std::vector<PlaneArrangementInfo> AirportFleet::OwnPlanes() {
  const auto profile = ProfileMgr::Get<PlaneProfile>();
  std::vector<PlaneArrangementInfo> planes;
  for (const int planeId : profile->OwnerPlanes()) {
    planes.push_back({.planeId = planeId,
                      .coatId = ProfileMgr::Get<CoatProfile>()->GetActiveCoat(planeId),
                      .isLeader = planeId == profile->CurrentPlane});
  }
  return planes;
}

std::vector<PlaneArrangementInfo> AirportFleet::TeamPlanes() {
  const auto team = tmpTeamProfile ? tmpTeamProfile : ProfileMgr::Get<TeamProfile>();
  const auto own = ProfileMgr::Get<TeamEtcProfile>();
  std::vector<PlaneArrangementInfo> planes;
  for (const auto& [id, member] : team->TeamMembers) {
    const bool isPlayer = id == UserProfile::Inst()->id;
    planes.push_back({.planeId = isPlayer ? own->FleetPlaneId : member->FleetPlaneId,
                      .coatId = isPlayer ? own->FleetCoatId : member->FleetCoatId,
                      .isLeader = member->TeamTitle == TeamTitleEnum::TITLE_COMMANDER,
                      .playerAlias = member->UserAlias,
                      .teamAvatar = team->TeamAvatar});
  }
  return planes;
}

std::string AirportFleet::GetOwnerName() {
  if (FleetOwner == AirportFleetOwner::OtherTeam) return tmpTeamProfile ? tmpTeamProfile->TeamName : "";
  return FleetOwner == AirportFleetOwner::OtherPlayer ? otherPlayerAlias : EnumName(FleetOwner);
}
