#pragma once
#include "net/realtime/sync/Unit.h"

/// A building of an online battle: it only stands there.
class Building : public Unit {
 protected:
  Ref<UnitBridge> Build() override;
};
