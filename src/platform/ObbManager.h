#pragma once
#include "engine/object/Routine.h"

/// Content that stores deliver beside the program. On this system all of it comes with the program.
class ObbManager {
 public:
  static inline bool ObbLoaded = false;
  static Routine DownloadOBB();
};
