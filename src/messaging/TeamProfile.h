#pragma once
#include <cstdint>

#include "engine/type/Value.h"

/// A team of players.
class TeamProfile : public Object {
 public:
  void LoadProfile(const Dictionary& reply);
  void LoadTeam(const Dictionary& team, int64_t sn);
  /// Gifts of the team that the player can still take.
  int GetCanReceiveTeamGiftCount() const;
};
