#pragma once
#include "battle/presentation/effects/plane/SpeedListener.h"

/// The flame of a plane's engine. Its template chooses which kind.
class IEngineFlame : public SpeedListener {
 public:
  SpeedStatus curSpeedStatus = SpeedStatus::Normal;

  /// Begins anew with this status, also when it is the present one.
  virtual void SetEmitterLocalVelocity(SpeedStatus newStatus);
  /// Whether the player flies the plane: the flames of others burn evenly.
  virtual void SetPlaneOwner(bool isCurrenPlayerPlane);
  virtual void ChangeSpeedStatus(SpeedStatus newStatus) = 0;

  void Awake() override;
};
