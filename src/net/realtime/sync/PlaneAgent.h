#pragma once
#include "net/realtime/sync/OffensiveUnit.h"

class PlaneBridge;

/// A plane of an online battle: the client that flies it tells the others, and they show it.
class PlaneAgent : public OffensiveUnit {
 public:
  /// The same one as `Bridge`.
  Ref<::PlaneBridge> PlaneBridge;

  /// Nothing has been heard for some seconds of the client that flies it.
  bool IsInactive() const;
  // What another client has told.
  void DecoyFire(const DictionaryRef& content);
  void ReleaseColorSmoke(const DictionaryRef& content);
};
