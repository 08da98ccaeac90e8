#pragma once
#include <vector>

#include "engine/type/Object.h"

enum class GameMode;

/// What has happened in a battle, from the player's side.
class BattleStatus : public Object {
 public:
  ::GameMode gameMode{};
  std::vector<int> planes;  // that the player has flown, in this order

  virtual int GetKillNpcCount() const = 0;
  virtual int GetPlayerKilledCount() const = 0;
};
