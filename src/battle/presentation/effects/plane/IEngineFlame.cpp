#include "battle/presentation/effects/plane/IEngineFlame.h"

void IEngineFlame::Awake() { ListenToSpeed(); }
void IEngineFlame::SetPlaneOwner(bool) {}
void IEngineFlame::SetEmitterLocalVelocity(SpeedStatus newStatus) {
  curSpeedStatus = SpeedStatus::None;
  ChangeSpeedStatus(newStatus);
}
