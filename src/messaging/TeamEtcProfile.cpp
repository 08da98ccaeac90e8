/*
 * Keeps the player's fleet plane and the times from which the wait between two teams is worked
 * out. `Load` reads them from JSON and then repairs the plane and coat, so that both exist in the
 * tables. A new choice of plane shows at once and is confirmed by the server afterwards.
 */
#include "messaging/TeamEtcProfile.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "config/refits/CoatCfgData.h"
#include "core/time/TimeManager.h"
#include "engine/asset/Json.h"
#include "server/calls/Client.h"

using Tarn::TimeManager;

// Seconds.
constexpr int kLimitForNewbie = 600, kLimitForExpert = TimeManager::SecondsPerDay;
constexpr int kNewbieTime = 3 * TimeManager::SecondsPerDay;

void TeamEtcProfile::Load(const std::string& jsonContent) {
  const Value content = Json::Parse(jsonContent);
  if (content.IsDictionary()) {
    const Dictionary& extras = content.Entries();
    // The times keep their earlier values when their keys are missing. The plane and coat below
    // don't.
    _leftTeamTime = extras.GetLong("lt", _leftTeamTime);
    _createTime = extras.GetLong("ct", _createTime);
    FleetPlaneId = extras.GetInt("fp");
    FleetCoatId = extras.GetInt("fc");
  }
  // Runs even when the content is no dictionary, so a fresh profile with 0 and 0 also ends up with
  // a plane that can be shown.
  RepairFleetPlane(FleetPlaneId, FleetCoatId);
}

void TeamEtcProfile::RepairFleetPlane(int& planeId, int& coatId) {
  const auto& planes = CfgDataCollection::Get<PlaneEtcInfoCfgData>();
  const auto& coats = CfgDataCollection::Get<CoatCfgData>();
  // The plane goes first, since the coat is checked against the plane that results.
  if (!planes->GetPlaneEtcInfo(planeId)) planeId = planes->GetBasicPlane();
  if (!coats->IsSuitCoat(planeId, coatId)) coatId = coats->GetDefaultCoat(planeId);
}

void TeamEtcProfile::SetTeamFleetPlane(int planeId, int coatId) {
  FleetPlaneId = planeId;
  FleetCoatId = coatId;
  // The captured `Ref` keeps this profile alive until the reply is there. Only a failure needs
  // work, as the new values are already set.
  Client::Request("SetTeamFleetPlane", {planeId, coatId}).Then([self = Ref(this)](const JsonRPCResult& result) {
    if (!result.Success()) self->Restore();
  });
}

double TeamEtcProfile::Age() const { return TimeManager::Inst()->ServerTimestamp() - static_cast<double>(_createTime); }
bool TeamEtcProfile::IsNewbie() const { return Age() < kNewbieTime; }

bool TeamEtcProfile::CanJoinOrCreatTeam(int64_t& leftTime) const {
  // For a player who has never left a team `_leftTeamTime` is 0, so `since` is the whole time
  // since 1970 and no wait remains.
  const int64_t since = static_cast<int64_t>(TimeManager::Inst()->ServerTimestamp()) - _leftTeamTime;
  leftTime = kLimitForExpert - since;
  // The long limit is tried first, and the short one replaces it for new players. Someone two days
  // old who left 100 seconds ago gets 600 - 100 = 500. After 700 seconds it is -100, and he may
  // join.
  if (leftTime > 0 && Age() <= kNewbieTime) leftTime = kLimitForNewbie - since;
  return leftTime <= 0;
}
