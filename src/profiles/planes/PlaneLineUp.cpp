/*
 * Holds planes in slots without gaps, so a slot is simply an index into `Planes`. It takes only
 * planes that the player owns, both when chosen and when loaded.
 */
#include "profiles/planes/PlaneLineUp.h"

#include "config/CfgDataCollection.h"
#include "config/planes/PlaneEtcInfoCfgData.h"
#include "engine/type/Log.h"
#include "engine/type/Value.h"
#include "profiles/planes/PlaneProfile.h"
#include "server/player/ProfileMgr.h"

static bool IsLost(int planeId) { return !ProfileMgr::Get<PlaneProfile>()->ContainsPlane(planeId); }

bool PlaneLineUp::Choose(int planeId, int slot) {
  if (IsLost(planeId) || slot < 0) {
    Log::Error("No plane :" + std::to_string(planeId));
    return false;
  }
  // A slot past the end appends: with two planes, slot 5 puts the plane at index 2.
  if (slot < std::ssize(Planes)) {
    Planes[slot] = planeId;
  } else {
    Planes.push_back(planeId);
  }
  return true;
}

int PlaneLineUp::Get(int slot) const { return slot >= 0 && slot < std::ssize(Planes) ? Planes[slot] : 0; }
int PlaneLineUp::SlotOf(int planeId) const {
  const auto plane = std::ranges::find(Planes, planeId);
  return plane == Planes.end() ? -1 : static_cast<int>(plane - Planes.begin());
}
bool PlaneLineUp::CanChoose(int planeId) const {
  // The basic plane may fill several slots, any other just one.
  return SlotOf(planeId) < 0 || planeId == CfgDataCollection::Get<PlaneEtcInfoCfgData>()->GetBasicPlane();
}

void PlaneLineUp::Load(const Value& planes) {
  Planes.clear();
  for (const Value& plane : planes.Items()) {
    const int planeId = plane.To(0);
    // `CanChoose` looks at the planes taken so far, so a repeated plane is kept only at its first
    // place.
    if (!IsLost(planeId) && CanChoose(planeId)) Planes.push_back(planeId);
  }
}
