#pragma once
#include "core/MonoSingleton.h"

/// The hangar, where the player looks at his planes.
class Han : public MonoSingleton<Han> {
 public:
  /// The player has got a plane: its arrival is shown.
  static void NotifyNewPlaneParticleReady(int planeId, bool isDuplicate);

 protected:
  void Construct() override;
  void Release() override;
};
