#pragma once
#include "engine/type/Object.h"

class HangarGuiderUICtrl;

/// Leads new players through the hangar.
class HangarGuider {
 public:
  /// The player enters it. It does nothing: scripts put something in its place.
  static void Init();
  /// None while there is nothing to show.
  static Ref<HangarGuiderUICtrl> UiCtrl();
};
