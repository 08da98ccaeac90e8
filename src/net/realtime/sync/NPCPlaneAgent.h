#pragma once
#include "net/realtime/sync/PlaneAgent.h"

/// A plane that belongs to a base, and to no seat of the room.
class NPCPlaneAgent : public PlaneAgent {
 protected:
  Ref<UnitBridge> Build() override;
};
