#pragma once
#include "net/realtime/sync/PlaneAgent.h"

/// A plane that belongs to a player, or to a seat of the room that nobody has taken.
class PlayerAgent : public PlaneAgent {
 public:
  int Rank = 0;  // the place in the battle, once the mode has ranked its players

  void UpdateUnitData(const DictionaryRef& data) override;
};
