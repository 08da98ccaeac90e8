/*
 * Charges the player's plane for one frame of speeding up, and broadcasts when nothing is left.
 */
#include "battle/units/flight/EnergyProviderTR.h"

#include "battle/units/planes/PlayerPlaneAction.h"
#include "core/events/Messenger.h"
#include "engine/object/Clock.h"

void EnergyProviderTR::Init(const SceneObject& player) { _playerPlaneAction = player.Get<PlayerPlaneAction>(); }

bool EnergyProviderTR::ReduceEnergy() {
  constexpr float kConsumption = 5;  // a second
  // Without a plane action, speeding up is free.
  if (!_playerPlaneAction) return true;
  // A frame of 0.02 seconds costs 0.1.
  _playerPlaneAction->ReduceEnergy(kConsumption * Clock::Frame());
  if (_playerPlaneAction->HasEnergy()) return true;
  Messenger::Broadcast("OutOfEnergy", MessengerMode::DontRequireListener);
  return false;
}
